/*
 * Passes the row and the states of one step on to its normal and advanced reward, and switches the
 * look of the step between reached and locked.
 */
namespace Game;

/// <summary>A step of the season pass with its two rewards.</summary>
public sealed class UiSeasonPassPair : Component
{
    [Authored] private UiSeasonPassItem normalItem;
    [Authored] private UiSeasonPassItem advancedItem;

    // The step when it is reached, and before.
    [Authored] private SceneObject levelBox1;
    [Authored] private SceneObject levelBox2;
    [Authored] private Label levelText;
    [Authored] private SceneObject lockMask;

    public void Init(CsvSeasonPassReward row)
    {
        levelText.Text = row.Level.ToString();
        normalItem.Init(row, isNormal: true);
        advancedItem.Init(row, isNormal: false);
    }

    public void SetLock(bool isLock)
    {
        levelBox1.SetActive(!isLock);
        levelBox2.SetActive(isLock);
        lockMask.SetActive(isLock);
        // Done when unlocking too, so a caller that opens a step has to call SetState afterwards,
        // or its rewards stay locked.
        SetState(SeasonRewardState.Lock, SeasonRewardState.Lock);
    }

    public void SetState(SeasonRewardState normal, SeasonRewardState advanced)
    {
        normalItem.SetState(normal);
        advancedItem.SetState(advanced);
    }
}
