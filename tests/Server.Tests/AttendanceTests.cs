/*
 * Follows the seven days of an attendance streak while the server's clock is moved by hand. Return
 * lets days pass and reads the profile, Take asks for the gift, and both give the week as seven
 * digits: 0 for a day not reached, 1 for a gift that waits, 2 for one that was taken. Each step
 * depends on the state that the one before it left.
 */
using MessageStruct;

namespace Server.Tests;

public sealed class AttendanceTests
{
    private const int Streak = 1;

    [Fact]
    public async Task A_missed_day_breaks_a_streak_but_takes_no_gift_that_was_earned()
    {
        using RunningServer running = new();
        using var player = await running.NewPlayer();
        Assert.Equal("1000000", Show((await player.Profile()).attendance_continuous!));
        Assert.Equal("1100000", await Return(afterDays: 1));
        // Days were missed, but two gifts still wait, so the streak neither grows nor starts over,
        // not even on the following day.
        Assert.Equal("1100000", await Return(afterDays: 3));
        Assert.Equal("1100000", await Return(afterDays: 1));

        // Only now the next streak begins, and today counts for it.
        Assert.Equal("1000000", await Take());
        Assert.Equal("2000000", await Take());
        Assert.Equal("2100000", await Return(afterDays: 1));
        Assert.Equal("2200000", await Take());
        // Here both gifts had been taken, so the missed day resets the week at once and today's
        // gift waits as the first.
        Assert.Equal("1000000", await Return(afterDays: 2));

        async Task<string> Return(int afterDays)
        {
            running.Clock.Pass(TimeSpan.FromDays(afterDays));
            return Show((await player.Profile()).attendance_continuous!);
        }

        // The list comes from the answer itself, so it already shows the state after the gift was
        // taken.
        async Task<string> Take() => Show((await player.Ask(new C_To_S_1015 { cat = Streak })).attendance_list!);
    }

    private static string Show(List<AtdWeekItem> days) => string.Concat(days.Select(static day => day.is_receive));
}
