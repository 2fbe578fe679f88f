/*
 * Changes the battle's speed by a tap and keeps the label and the advertisement mark in step with
 * it. The speed itself lives in GlobalData, and the leave to use double speed in GameData, so this
 * part only reads and sets them. WatchAd is shared with the pickaxes and holds the battle while an
 * advertisement runs.
 */
namespace Game;

// How fast the battle runs. Who has bought it may choose among four speeds; others get the double one for an advertisement a battle.
public sealed partial class UiGameMain
{
    [Authored] private SceneObject m_btnAd;
    [Authored] private Label m_speed;
    [Authored] private SceneObject m_speedAd;

    private void OnSpeedUpClick()
    {
        var speed = GlobalData.Instance;
        var state = speed.GetSpeedState();
        if (state == GlobalData.SpeedState.Paused)
        {
            // The guide waits for its reader.
            return;
        }
        if (UserManager.Current is { GameSpeedUp: not 0 })
        {
            // Taps go round in a circle: x1, x2, x3, x0.5 and back to x1.
            Action next = state switch
            {
                GlobalData.SpeedState.Normal => speed.SetFastSpeed,
                GlobalData.SpeedState.Fast => speed.SetSuperFastSpeed,
                GlobalData.SpeedState.SuperFast => speed.SetHalfSpeed,
                _ => speed.SetNormalSpeed,
            };
            next();
        }
        else if (state != GlobalData.SpeedState.Normal)
        {
            // Going back to normal is free, so this is asked before any advertisement is offered.
            speed.SetNormalSpeed();
        }
        else if (GameData.Instance.CanUseTemporaryDoubleSpeed)
        {
            speed.SetFastSpeed();
        }
        else
        {
            WatchAd(AdManager.Placement_GamingSpeedup, () =>
            {
                speed.SetFastSpeed();
                GameData.Instance.CanUseTemporaryDoubleSpeed = true;
                // Needed here too, since the call at the end of the method does not wait for the
                // advertisement.
                UpdateSpeedLabel();
                SetSpeedAdState();
            });
        }
        UpdateSpeedLabel();
    }

    /// <summary>The battle waits meanwhile.</summary>
    private void WatchAd(string placement, Action completed)
    {
        if (AdManager.Instance.IsBusy)
        {
            return;
        }
        // The pause is held in this screen's name and must be resumed with the same owner. Both
        // outcomes do so, or the battle would stand still after a failed advertisement.
        GlobalData.Instance.Pause(this);
        AdManager.Instance.ShowRewardedAd(placement, onFailed: GoOn, onCompleted: () =>
        {
            GoOn();
            completed();
        });

        void GoOn() => GlobalData.Instance.Resume(this);
    }

    /// <summary>
    /// A paused battle falls to the last case and reads x1.
    /// </summary>
    private void UpdateSpeedLabel() => m_speed.Text = GlobalData.Instance.GetSpeedState() switch
    {
        GlobalData.SpeedState.Fast => "x2",
        GlobalData.SpeedState.HalfSpeed => "x0.5",
        GlobalData.SpeedState.SuperFast => "x3",
        _ => "x1",
    };

    /// <summary>
    /// Without a current user the pattern does not match, and the mark stays hidden.
    /// </summary>
    private void SetSpeedAdState() =>
        m_speedAd.SetActive(UserManager.Current is { GameSpeedUp: 0, NoAds: 0 } && !GameData.Instance.CanUseTemporaryDoubleSpeed);
}
