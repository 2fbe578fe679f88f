/*
 * Checks what the player meets when the data on disk cannot be used. One test feeds a
 * DiskException of each cause straight into StartTrouble and reads its panel, one lets GameHost
 * run into a broken settings file, and one damages or deletes the server's database between starts
 * and looks for the right notice. All three work in one temporary folder, which Dispose removes
 * with whatever the games wrote there. In the last test each start builds on the files that the
 * previous one left, so the order of its calls matters.
 */
using System.Diagnostics;
using Desktop;
using Engine;
using Game;
using Server;
using Tables;

namespace Playthrough.Tests;

/// <summary>A data folder that the game cannot work with, and one whose books were mended: the player reads what has happened.</summary>
public sealed class StartTroubleTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("trouble-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private string Books => Path.Combine(_folder, "server", "books.db");

    private string Copy => Path.Combine(_folder, "server", "books.copy.db");

    [Fact]
    public void Every_cause_has_its_words_in_every_language_and_the_player_can_try_again_or_leave()
    {
        // Shared by all languages and causes: Add returns false for a text that was already seen,
        // so two causes with equal words fail, and so does a language that only repeats another
        // one's.
        HashSet<string> words = [];
        foreach (var language in Enum.GetValues<LanguageType>())
        {
            // A new store in memory for each language, with the language written before
            // StartTrouble is built.
            Storage.Open(new MemoryFiles());
            Storage.Preferences.Set(LocalizedUtil.LocalizedPrefsKey, (int)language);
            foreach (var cause in Enum.GetValues<DiskTrouble>())
            {
                ManualTime time = new(DateTimeOffset.UtcNow);
                StartTrouble trouble = new(new DiskException(cause, _folder, line: 7), time);
                var patience = Stopwatch.StartNew();
                SceneObject? panel;
                while ((panel = trouble.World.Find("Canvas/StartTrouble")) is null)
                {
                    // The panel does not come at once. Game time moves by hand, while the short
                    // sleep gives real time to work outside the frame loop; the stopwatch turns an
                    // endless wait into a failure.
                    time.Advance(GameRun.Frame);
                    trouble.World.Frame(null);
                    Thread.Sleep(1);
                    Assert.True(patience.Elapsed.TotalSeconds < 30, "The words did not come.");
                }
                // Only active labels are collected, and Single demands exactly one, so a cause
                // that shows two texts or none fails.
                var shown = panel.Find("root/causes")!.GetAllBelow<Label>(withInactive: false);
                Assert.True(words.Add(Assert.Single(shown).Text));
                Assert.Equal(_folder, panel.Find("root/place")!.Get<Label>()!.Text);
                Assert.Contains("7", panel.Find("root/line")!.Get<Label>()!.Text);
                // No answer exists until a button is clicked. Both clicks go to the same object,
                // so the later one replaces true with false.
                Assert.Null(trouble.Answer);
                panel.Find("root/again")!.Get<Button>()!.Click();
                Assert.True(trouble.Answer);
                panel.Find("root/quit")!.Get<Button>()!.Click();
                Assert.False(trouble.Answer);
            }
        }
        Assert.DoesNotContain("", words);
    }

    [Fact]
    public void A_game_whose_rules_are_damaged_ends_and_names_the_place()
    {
        var file = Path.Combine(_folder, "settings.json");
        // The wrong value stands on the second line of the text, which is the line number expected
        // in the exception below.
        File.WriteAllText(file, "{\n  \"closed\": 7\n}");
        ManualTime time = new(DateTimeOffset.UtcNow);
        using GameHost host = new(_folder, time, rules: _folder);
        var trouble = Assert.Throws<DiskException>(() =>
        {
            // The exception comes out of some later Frame call, not out of the constructor, so
            // frames run until it is thrown. After 30 seconds the loop ends quietly and Throws
            // fails.
            for (var patience = Stopwatch.StartNew(); patience.Elapsed.TotalSeconds < 30; Thread.Sleep(1))
            {
                time.Advance(GameRun.Frame);
                host.Frame(null);
            }
        });
        Assert.Equal((DiskTrouble.Damaged, file, 2), (trouble.Trouble, trouble.Place, trouble.Line));
    }

    [Fact]
    public void Who_lost_something_to_damage_reads_from_when_his_progress_is()
    {
        Play(null, "UiHallMain");
        Play(null, "UiHallMain");
        // Only the books are damaged here and the copy stays, so the player keeps his progress and
        // lands in the hall. The start after it must show no notice again.
        File.WriteAllText(Books, "damaged");
        Play("cd1c5f53-dd32-4c03-9d1e-09c9e64462f9", "UiHallMain");
        Play(null, "UiHallMain");
        // Without a copy nothing can be restored: another notice appears and the game begins with
        // the opening guide. Deleting both files afterwards leads to the opening too, but with a
        // third notice.
        File.Delete(Copy);
        File.WriteAllText(Books, "damaged");
        Play("1ca4375e-17f8-4cdf-8ebf-f022fa3f241d", "UiGuideOpening");
        File.Delete(Copy);
        File.Delete(Books);
        Play("5b7d0c1e-93a4-4e62-8f15-c2d86a40e7b9", "UiGuideOpening");

        void Play(string? notice, string next)
        {
            // Read before the game starts, since a start may write the copy anew. For a missing
            // file GetLastWriteTime gives a date in 1601 and does not throw.
            var copied = File.GetLastWriteTime(Copy).ToString("yyyy-MM-dd HH:mm");
            using TestPlayer player = new(_folder, skipFirstStage: next == "UiHallMain");
            if (notice != null)
            {
                player.WaitFor("UiTips:btnConfirm");
                Assert.Equal(LocalizedUtil.Instance.StringHelper(notice, copied), player.TextOf("UiTips:content"));
                // The next screen must wait until the notice is confirmed.
                Assert.Null(player.Find(next));
                player.Tap("UiTips:btnConfirm");
            }
            player.WaitFor(next);
            player.Pass(1);
            Assert.Null(player.Find("UiTips"));
        }
    }
}
