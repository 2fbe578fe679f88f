/*
 * Handles the special rewards, the rows of RewardType 2, whose progress counts on from the badges
 * of the whole ladder. RefreshProgress calls RefreshSpecialRewardRegion, and a tap on the icon
 * claims the level that ReadySpecialReward finds. Both look it up anew, so readiness is not stored
 * here.
 */
namespace Game;

// The large rewards that follow the last step.
public sealed partial class UiSeasonPass
{
    private const int SpecialRewardMaxCount = 10;

    [Authored] private SceneObject specialRewardObj;
    [Authored] private SceneObject specialRewardIcon;
    [Authored] private SceneObject specialRewardShine;
    [Authored] private Image specialRewardProgressBar;
    [Authored] private Label specialRewardProgressText;

    /// <summary>The first special reward that waits to be claimed; 0 for none.</summary>
    private static int ReadySpecialReward => ReachedLevels.Find(static level =>
        SeasonPassManager.CanReceive(level) && CsvConfigManager.GetConfig<CsvSeasonPassReward>(level.id)?.RewardType == 2).id;

    private static void ReceiveSpecialReward()
    {
        if (ReadySpecialReward is not 0 and var levelId)
        {
            Manager.ReceiveSpecialPassReward(levelId);
        }
    }

    /// <summary>Counts all badges of the season, up to where the next special reward is reached or one waits.</summary>
    private void RefreshSpecialRewardRegion()
    {
        var rows = CsvConfigManager.GetConfig<CsvSeasonPassReward>();
        List<CsvSeasonPassReward> special =
            [.. rows.Where(static row => row.RewardType == 2).OrderBy(static row => row.Level).Take(SpecialRewardMaxCount)];
        // An empty list hides the region too. Past this check the divisor below is above 0.
        specialRewardObj.SetActive(special is [{ Point: > 0 }, ..]);
        if (!specialRewardObj.ActiveSelf)
        {
            return;
        }
        // The Point of the first row serves as the distance between all special rewards.
        var each = special[0].Point;
        var before = rows.Where(static row => row.RewardType == 1).Sum(static row => row.Point);
        var total = UserManager.Current?.GetItemCount(Manager.seasonPassPointID) ?? 0;
        var ready = special.FindIndex(static row => row.ID == ReadySpecialReward);
        // With 1000 badges for the ladder and 200 for each special reward, 1450 badges give index
        // 2 and the text 1450/1600. Below 1000 the index is held at 0. If the first reward still
        // waits, the index is 0 as well and the text stops at 1200/1200.
        var next = ready >= 0 ? ready : Math.Clamp((total - before) / each, 0, special.Count - 1);
        var target = before + (each * (next + 1));
        var shown = Math.Clamp(total, 0, target);
        specialRewardProgressBar.Fill = (float)shown / target;
        specialRewardProgressText.Text = $"{shown}/{target}";
        specialRewardShine.SetActive(ready >= 0);
    }
}
