/*
 * Checks in a running battle that the child named alarm under the single DewstoneAlarm is active
 * while a monster stands four above the end point, and inactive with monsters at nine or ten.
 */
using System.Numerics;
using Game;

namespace Battle.Tests;

public sealed class DewstoneAlarmTests
{
    private readonly Field _field = new(Field.Quiet);

    private bool IsRinging => Assert.Single(_field.World.FindAll<DewstoneAlarm>()).Object.Children.Single(static part => part.Name == "alarm").IsActive;

    [Fact]
    public void It_calls_as_long_as_a_monster_is_close()
    {
        _field.Run.Begin(Field.Stage, seed: 1);
        var dewstone = TileMapHelper.Instance.GetEndPointWorldCenter();
        Field.Put(11, dewstone.X, dewstone.Y + 9);
        _field.Run.Play(0.5);
        Assert.False(IsRinging);

        var monster = Field.Put(11, dewstone.X, dewstone.Y + 4);
        _field.Run.Play(0.5);
        Assert.True(IsRinging);

        // Four plus six puts it about ten above the end point, farther out than the first monster,
        // which set off nothing at nine.
        monster.Object.WorldPosition += new Vector2(0, 6);
        _field.Run.Play(0.5);
        Assert.False(IsRinging);
    }
}
