using Game;
using Tables;

namespace Playthrough.Tests;

/// <summary>
/// During a new player's first hour the program dies, or he is logged out. He loses nothing that he had, and always finds on.
/// </summary>
public sealed class FirstHourTests
{
    private const int Sword = 2101;
    private const int Tower = 6090;
    private const int MostDeeds = 300;

    private static readonly bool _isLong = Environment.GetEnvironmentVariable("MEADOWGUARD_LONG") == "1";

    /// <summary>Where something is under way that could get lost.</summary>
    private static readonly string[] _delicate = ["story", "build", "result of 4001", "result of 4002", "result of 4003"];

    public static TheoryData<LanguageType, bool, bool> Ends => _isLong
        ? new MatrixTheoryData<LanguageType, bool, bool>(Enum.GetValues<LanguageType>(), [false, true], [false, true])
        : new TheoryData<LanguageType, bool, bool> { { LanguageType.FA_IR, false, false }, { LanguageType.EN_US, true, true } };

    [Theory]
    [MemberData(nameof(Ends))]
    public void Sudden_ends_cost_a_new_player_nothing_and_lock_him_in_nowhere(LanguageType language, bool everywhere, bool byLogout)
    {
        using Newcomer newcomer = new(language);
        using ErrorLog log = new();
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
                (byLogout ? newcomer.LogOutAndComeBack : (Action)newcomer.DieAndStartAgain)();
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
        Assert.Empty(log.Errors);
    }
}
