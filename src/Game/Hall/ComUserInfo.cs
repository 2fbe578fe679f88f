/*
 * Fills the player's slot with name, level and progress bar, on top of what the base slot does.
 * Created, the events and a change of language all lead to the same two update methods, which read
 * the current user anew.
 */
using MessageStruct;

namespace Game;

/// <summary>The slot of the top bar that shows the player: name, level, and how far the next level is.</summary>
public sealed class ComUserInfo : ComTopItem
{
    private const string MaxLevelKey = "d009faee-3c8a-4da2-b05b-273e683da8df";

    [Authored] private Label m_textName;
    [Authored] private Label m_textLevel;
    [Authored] private Image m_expProgressBar;

    public void UpdateUserExp(UserData user)
    {
        var level = user.GetLevel();
        var last = GlobalData.Instance.maxUserLevel;
        // At exactly the last level the number still shows; only a level above it gets the text
        // for the maximum.
        m_textLevel.Text = level > last ? LocalizedUtil.Instance.StringHelper(MaxLevelKey) : level.ToString();
        // With rows at 100 and 300, a player with 150 gets 50 / 200 = 0.25. From the last level
        // on, or when a row is missing, the bar is full.
        m_expProgressBar.Fill = level < last
            && CsvConfigManager.GetConfig<CsvExp>(level) is { } from && CsvConfigManager.GetConfig<CsvExp>(level + 1) is { } to
            ? (float)(user.Exp - from.Exp) / (to.Exp - from.Exp)
            : 1;
    }

    public void UpdateUsername() => m_textName.Text = UserManager.Current?.Name ?? "";

    public override void OnLanguageChanged(LanguageType language) => UpdateUserExp();

    protected override void Created()
    {
        // The base removes all handlers in m_eventList when destroyed, including those added
        // below.
        base.Created();
        EventManager.addEvent<CustomUser>(EventName.User_Update_Data, OnProfile, m_eventList);
        EventManager.addEvent(EventName.User_BaseInfo_Changed, UpdateUserExp, m_eventList);
        EventManager.addEvent(EventName.Account_Username_Change, UpdateUsername, m_eventList);
        UpdateUserExp();
        UpdateUsername();
    }

    private void OnProfile(CustomUser profile)
    {
        UpdateUserExp();
        UpdateUsername();
    }

    private void UpdateUserExp()
    {
        // Without a user the level and bar keep their last state, whereas the name becomes empty.
        if (UserManager.Current is { } user)
        {
            UpdateUserExp(user);
        }
    }
}
