/*
 * Sends one wave into a seeded battle in which the test builds nothing, and checks that a monster
 * reaches the goal after 20 to 25 seconds.
 */
using Game;

namespace Battle.Tests;

public sealed class WaveTests
{
    [Fact]
    public void A_monster_that_nobody_stops_walks_to_the_Dewstone_and_ends_the_battle()
    {
        Field field = new(Field.Waves("1 60 5 1 11 1 1 20 1"));
        field.Run.Begin(Field.Stage, seed: 1);
        field.Run.Play(120);
        Assert.Equal(GameOverState.MonsterReachedGoal, field.Run.Outcome);
        Assert.InRange(field.Run.Seconds, 20, 25);
        field.Run.Leave();
        Assert.Empty(field.Problems);
    }
}
