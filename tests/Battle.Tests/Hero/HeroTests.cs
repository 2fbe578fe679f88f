/*
 * Drives the hero through the joystick, towers built on or beside him, and blows dealt straight to
 * his RoleBase, then checks where he stands, whether he can be found and what he fires. The
 * constructor begins a battle for each test; a test that needs another weapon or account leaves
 * it, changes the account and begins again. RoleManager, InputManager and BulletManager are static
 * state shared with the battle, and time passes only through Play and Step.
 */
using System.Numerics;
using Game;

namespace Battle.Tests;

public sealed class HeroTests
{
    private readonly Field _field = new(Field.Waves("1 60 1 5 11 1 1 20 1"));

    public HeroTests() => _field.Run.Begin(Field.Stage, seed: 1);

    /// <summary>
    /// GetRoleObject gives null while he is beaten, whereas RoleObject still holds his scene
    /// object; the helpers below use RoleObject so that they also work on a ghost.
    /// </summary>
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
        // Enemies that ask for a beaten hero's position are given a point far off the board.
        Assert.True(Heroes.GetRolePosition(UnitType.Enemy).X > 900);
        // It was on its way to him.
        EventManager.sendEvent(EventName.Game_On_Health_Potion_Picked, 0.5f);
        // A potion that arrives after his death must not revive him early.
        Assert.Equal(0, Heroes.m_unit!.HealthRatio);
        // 14.9 and then 0.2 seconds put the two checks on either side of the fifteen-second mark.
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
        // How far the stick is tilted does not count, only the nearest of the eight directions:
        // 0.001 to the right already gives full speed, and (0.1, 5) is about one degree off
        // vertical and becomes straight up.
        var start = Place;
        InputManager.JoyStick = new Vector2(x, y);
        _field.Run.Play(0.5);
        // The joystick is static and holds its value until it is set again, so it is released
        // before an assert can throw.
        InputManager.JoyStick = Vector2.Zero;
        // Dividing by the distance that full speed covers in half a second leaves a vector of
        // length 1, which is (-0.7071, -0.7071) for down and left.
        var way = (Place - start) / (0.5f * Heroes.m_unit!.MoveSpeed);
        Assert.Equal(dx, way.X, 0.05f);
        Assert.Equal(dy, way.Y, 0.05f);
    }

    [Fact]
    public void He_slides_along_a_wall_that_he_runs_into_aslant()
    {
        var start = Place;
        // Five obstacles stand in the column to his right, from one cell below him to three above,
        // so that he does not run past the end of the wall within the second.
        for (var y = -1; y < 4; y++)
        {
            Field.Build(TowerType.Obstacles, 1, start.X + 1, start.Y + y);
        }
        InputManager.JoyStick = Vector2.One;
        _field.Run.Play(1);
        InputManager.JoyStick = Vector2.Zero;
        Assert.InRange(Place.X, start.X, start.X + 1);
        // Only the upward part of the diagonal run is left, 0.7071 of his speed for one second.
        Assert.Equal(start.Y + Heroes.m_unit!.MoveSpeed * 0.7071f, Place.Y, 0.1f);
    }

    [Fact]
    public void A_tower_built_on_him_pushes_him_out_and_he_obeys_again_even_when_he_is_beaten_meanwhile()
    {
        Field.Build(TowerType.Arrow, 1, Place.X, Place.Y);
        _field.Run.Play(0.15);
        Assert.True(TileMapHelper.Instance.GetTileGridStruct(Place).IsMove());

        // The second tower catches him again, and this time he is beaten at once, while he is
        // still being pushed. If the push outlived his death, the joystick would not move him
        // after his return.
        Field.Build(TowerType.Arrow, 1, Place.X, Place.Y);
        Hit(100_000);
        _field.Run.Play(15.1);
        var start = Place;
        InputManager.JoyStick = Vector2.UnitY;
        _field.Run.Play(0.5);
        InputManager.JoyStick = Vector2.Zero;
        Assert.True(Place.Y > start.Y + 0.5f, $"{start} to {Place}");
    }

    [Fact]
    public void He_shoots_while_he_runs_and_the_shots_of_a_volley_follow_each_other()
    {
        // The constructor's battle began without the weapon, so it is left and a new one begun
        // once the account has it.
        _field.Run.Leave();
        Field.GiveWeapon();
        _field.Run.Begin(Field.Stage, seed: 1);
        Heroes.m_unit!.AddBuff(new FollowUpAttackBuff("", BuffTargetType.Role, [100, 2]));
        // Half an attack a second means two seconds between volleys, which keeps a second volley
        // out of the steps watched below.
        Heroes.m_unit.GetBaseStats().AttackSpeed = 0.5f;
        _field.Run.Play(2.1);
        Field.Put(11, Place.X + 1, Place.Y);
        InputManager.JoyStick = Vector2.UnitY;
        List<double> shots = [];
        for (var step = 0; step < 100; step++)
        {
            var before = BulletManager.Instance.FiredCount;
            _field.Run.Step();
            // Each shot is noted with the time of the step in which it was fired; shots fired
            // together would give a gap of 0.
            shots.AddRange(Enumerable.Repeat(step * BattleRun.StepSeconds, BulletManager.Instance.FiredCount - before));
        }
        InputManager.JoyStick = Vector2.Zero;
        Assert.Equal(3, shots.Count);
        // Pairs each shot with the next one, so shots at t, t + 0.3 and t + 0.6 give two gaps of
        // 0.3.
        Assert.Equal([0.3, 0.3], shots.Zip(shots[1..]).Select(static pair => Math.Round(pair.Second - pair.First, 1)));
    }

    [Fact]
    public void As_a_ghost_he_walks_through_towers_and_no_longer_shoots()
    {
        _field.Run.Leave();
        Field.GiveWeapon();
        _field.Run.Begin(Field.Stage, seed: 1);
        Field.Put(11, Place.X + 2, Place.Y);
        _field.Run.Play(2);
        Assert.True(BulletManager.Instance.FiredCount > 0);
        Heroes.m_unit!.AddBuff(new SoulStateTriggerBuff("", BuffTargetType.Role, []));
        Field.Build(TowerType.SpikeWall, 1, Place.X, Place.Y + 1);
        Hit(100_000);
        // Counted after the blow, so that shots from his lifetime do not matter.
        var fired = BulletManager.Instance.FiredCount;
        var start = Place;
        InputManager.JoyStick = Vector2.UnitY;
        _field.Run.Play(1);
        InputManager.JoyStick = Vector2.Zero;
        Assert.Equal(fired, BulletManager.Instance.FiredCount);
        Assert.Equal(start.Y + Heroes.m_unit.MoveSpeed, Place.Y, 0.1f);
        Assert.Null(Heroes.GetRoleObject());
        Assert.True(Heroes.RoleObject!.Get<RoleBase>()!.IsSoulState);

        // He comes back from anywhere, and beside what was built on his place.
        Field.Build(TowerType.SpikeWall, 1, 0, -8);
        Heroes.RoleObject.WorldPosition = new Vector2(50, 0);
        // With the second already walked this makes 15.2 seconds since the blow, just past his
        // return.
        _field.Run.Play(14.2);
        // The spike wall occupies the cell where he would return, so he must be at least half a
        // cell away from its middle but still close by.
        Assert.InRange(Vector2.Distance(new Vector2(0, -8), Place), 0.5f, 2);
        Assert.Empty(_field.Problems);
    }

    [Theory]
    [InlineData(7001, 1, 3)]
    [InlineData(7001, 30, 5)]
    [InlineData(7002, 30, 0)]
    public void His_ring_is_as_wide_as_his_help_for_towers(int hero, int level, float cells)
    {
        _field.Run.Leave();
        var account = Field.Account();
        account.hero = [new MessageStruct.MsgHero { id = hero, level = level, in_use = 1 }];
        UserManager.SetUserData(account);
        _field.Run.Begin(Field.Stage, seed: 1);
        var ring = Heroes.RoleObject!.FindBelow("aura")!;
        // Half the scaled sprite width, divided by the units of a cell, is the radius in cells: a
        // sprite two cells wide at scale 3 gives 3. A hidden ring counts as 0.
        Assert.Equal(cells, ring.IsActive ? ring.Scale.X * ring.Get<SpriteRenderer>()!.Sprite!.Size.X / 2 / Sprite.UnitsPerCell : 0, 0.01f);
    }
}
