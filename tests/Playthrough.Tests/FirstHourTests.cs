using Game;
using Tables;

namespace Playthrough.Tests;

/// <summary>The program dies during a new player's first hour. He loses nothing that he had, and always finds on.</summary>
public sealed class FirstHourTests
{
    private const int Sword = 2101;
    private const int Tower = 6090;
    private const int MostDeeds = 300;

    private static readonly bool _isLong = Environment.GetEnvironmentVariable("MEADOWGUARD_LONG") == "1";

    /// <summary>Where something is under way that could get lost.</summary>
    private static readonly string[] _delicate = ["story", "build", "result of 4001", "result of 4002", "result of 4003"];

    public static TheoryData<LanguageType, bool> Deaths => _isLong
        ? new MatrixTheoryData<LanguageType, bool>(Enum.GetValues<LanguageType>(), [false, true])
        : new TheoryData<LanguageType, bool> { { LanguageType.FA_IR, false } };

    [Theory]
    [MemberData(nameof(Deaths))]
    public void Sudden_deaths_cost_a_new_player_nothing_and_lock_him_in_nowhere(LanguageType language, bool everywhere)
    {
        using Newcomer newcomer = new(language);
        HashSet<string> died = [];
        List<string> story = [];
        var end = everywhere ? 5 : 2;
        while (newcomer.Look() is var moment && (moment != "hall" || UserManager.Current!.StageInfo.stage != end))
        {
            story.Add(moment);
            Assert.Empty(Badges.FindLies(newcomer.Player.World));
            Assert.True(story.Count < MostDeeds, string.Join(", ", story));
            if ((everywhere || _delicate.Contains(moment)) && died.Add(moment))
            {
                newcomer.DieAndStartAgain();
            }
            else
            {
                newcomer.Do(moment);
            }
        }
        Assert.True(everywhere || died.SetEquals(_delicate), string.Join(", ", story));
        Assert.Equal(["story", "story"], story.Where(static moment => moment == "story"));
        // Both guides wait for the end of a reward that he never saw.
        Assert.Contains("guide_stage1_bag_equip 0", story);
        Assert.Contains("guide_stage2_tower_equip 0", story);
        Assert.Equal(language, LocalizedUtil.Instance.m_CurrentLanguage);
        Assert.All([Sword, Tower], static item => Assert.NotNull(InventoryManager.Instance.GetInventory(item)));
        Assert.NotNull(newcomer.Player.Find("UiHallMain:btnQuest"));
    }
}
