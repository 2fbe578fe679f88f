using System.Numerics;
using Engine;
using Game;
using Tables;

namespace Battle.Tests;

public sealed class HeroTests
{
    private readonly Field _field = new(Field.Waves("1 60 1 5 11 1 1 20 1"));

    public HeroTests() => _field.Run.Begin(Field.Stage, seed: 1);

    private static RoleManager Heroes => RoleManager.Instance;

    private static Vector2 Place => Heroes.RoleObject!.WorldPosition;

    private void Hit(int amount) => Heroes.RoleObject!.Get<RoleBase>()!.TakeDamage(
        null, new DamageStruct(BigNumber.FromDouble(amount), false, UnitType.Enemy, AbnormalState.None, Vector2.Zero));

    [Fact]
    public void A_beaten_hero_comes_back_after_fifteen_seconds_with_full_health()
    {
        Assert.Equal(new Vector2(0, -3), Place);
        Hit(100_000);
        Assert.Null(Heroes.GetRoleObject());
        Assert.True(Heroes.GetRolePosition(UnitType.Enemy).X > 900);
        _field.Run.Play(14.9);
        Assert.Null(Heroes.GetRoleObject());
        _field.Run.Play(0.2);
        Assert.NotNull(Heroes.GetRoleObject());
        Assert.Equal(new Vector2(0, -8), Place);
        Assert.Equal(1, Heroes.m_unit!.HealthRatio);
        Assert.Empty(_field.Problems);
    }

    [Theory]
    [InlineData(0.001f, 0, 1, 0)]
    [InlineData(-1, -1, -0.7071f, -0.7071f)]
    [InlineData(0.1f, 5, 0, 1)]
    public void He_runs_at_full_speed_in_one_of_eight_directions(float x, float y, float dx, float dy)
    {
        var start = Place;
        InputManager.JoyStick = new Vector2(x, y);
        _field.Run.Play(0.5);
        InputManager.JoyStick = Vector2.Zero;
        var way = (Place - start) / (0.5f * Heroes.m_unit!.MoveSpeed);
        Assert.Equal(dx, way.X, 0.05f);
        Assert.Equal(dy, way.Y, 0.05f);
    }
}
