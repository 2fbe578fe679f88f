using MessageStruct;

namespace Game;

/// <summary>
/// Reads the profile anew in a game that stays open over midnight: with the day come gifts and goods that no message tells of. A player
/// who is in a battle then gets them when he is back in the hall.
/// </summary>
public sealed class NewDay : Manager<NewDay>
{
    /// <summary>The server's countdown to midnight may err by seconds, or by an hour when the clocks change.</summary>
    private const double SurelyAnother = 12 * 60 * 60;

    /// <summary>By the clock of the game; 0 before the server has named it.</summary>
    private double m_midnight;
    private bool m_isDue;

    public override void Init()
    {
        base.Init();
        EventManager.addEvent<CustomUser>(EventName.User_Update_Data, _ => Forget(), m_eventList);
        EventManager.addEvent(EventName.System_Logout, Forget, m_eventList);
        // The server lets clients ask for their quests when a day begins.
        EventManager.addEvent<int>(EventName.UI_Quest_Update, _ => Look(), m_eventList);
        EventManager.addEvent(EventName.System_EnterHall, Greet, m_eventList);
    }

    private void Forget() => (m_midnight, m_isDue) = (0, false);

    private void Look()
    {
        var midnight = Clock.RealTime + QuestManager.Instance.Last_dailyQuest_countdown;
        m_isDue |= m_midnight > 0 && midnight - m_midnight > SurelyAnother;
        m_midnight = midnight;
        if (GlobalData.Instance.CurScene == SceneType.Hall)
        {
            Greet();
        }
    }

    private void Greet()
    {
        if (!m_isDue)
        {
            return;
        }
        m_isDue = false;
        UserManager.ReadAnew(static () => ShopManager.Instance.PreloadLoginShopData(static () => { }));
    }
}
