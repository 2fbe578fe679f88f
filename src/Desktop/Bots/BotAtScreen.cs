using Engine;
using Game;

namespace Desktop.Bots;

/// <summary>A bot that plays in the running game, between two frames at a time, and reads offers as long as people do.</summary>
internal sealed class BotAtScreen : IDisposable
{
    private const double ReadingSeconds = 2.5;

    private readonly EventManager.EventHandlerList _events = [];
    private readonly World _world;
    private readonly Bot _bot;
    private List<BuffBase>? _offer;
    private double _answerTime;

    public BotAtScreen(World world, Bot bot)
    {
        (_world, _bot) = (world, bot);
        EventManager.addEvent<List<BuffBase>, bool, bool>(
            EventName.Game_Buff_Random, (offer, _, _) => (_offer, _answerTime) = (offer, world.Clock.RealTime + ReadingSeconds), _events);
    }

    public void Act()
    {
        if (UiManager.Instance.IsUiValid(UiConfig.UiFingerHelper))
        {
            // It holds the time until a hand does what it shows, and bots have none.
            UiManager.Instance.Hide(UiConfig.UiFingerHelper);
            GuideManager.Instance.NotifyGameEvent(GuideManager.FingerHelperCompleteEventKey);
        }
        if (!GlobalData.Instance.IsPaused)
        {
            _bot.Play(GameManager.Instance.Hand);
        }
        else if (_offer is { } offer && _world.Clock.RealTime >= _answerTime)
        {
            _offer = null;
            _world.FindAll<UiGameBuffView>()[0].SetVisible(false);
            EventManager.sendEvent(EventName.Game_Select_Buff, _bot.Choose(offer).RuntimeID, true);
        }
    }

    public void Dispose()
    {
        _events.RemoveAll();
        InputManager.JoyStick = default;
    }
}
