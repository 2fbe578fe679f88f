/*
 * Writes the player's name at each showing, or nothing without a profile.
 */
namespace Game;

/// <summary>The hall.</summary>
public sealed class UiHallMain : UiBase
{
    [Authored] private Label m_name;

    protected override void OnShow()
    {
        base.OnShow();
        m_name.Text = UserManager.GetUserData(0)?.Name ?? "";
    }
}
