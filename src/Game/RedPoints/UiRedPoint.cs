namespace Game;

/// <summary>A badge on a button, tab or cell: visible while there is something to do behind it.</summary>
public sealed class UiRedPoint : Component
{
    private const int MostShown = 99;

    /// <summary>The root stands for nothing: a badge with it stays as it is.</summary>
    [Authored] private RedPointType m_redpointType;
    [Authored] private bool isCheckOnAwake = true;
    [Authored] private Label? m_countText;
    [Authored] private bool m_isExclamationPoint;
    [Authored] private bool m_isPlayAnim;

    private readonly EventManager.EventHandlerList m_eventList = [];
    private object[]? m_extra;
    private Action<bool>? m_callback;
    private Action<bool, int>? m_callbackWithCount;
    private ScaleLoopTweenAnimation? m_scaleAnimation;

    /// <summary>The badge then tells of one thing only, such as an item id.</summary>
    public void SetParams(params object[] extra) => m_extra = extra;

    public void ClearParams() => m_extra = null;

    public void SetRedPointType(RedPointType type) => m_redpointType = type;

    /// <summary>Called in place of showing and hiding the badge.</summary>
    public void SetCallback(Action<bool> callback) => m_callback = callback;

    /// <summary>Comes before the callback without a count.</summary>
    public void SetCallback(Action<bool, int> callback) => m_callbackWithCount = callback;

    public void ClearCallback()
    {
        m_callback = null;
        m_callbackWithCount = null;
    }

    /// <summary>Counts for this badge alone.</summary>
    public void Recount()
    {
        var count = RedPointManager.Instance.GetRedPointCount(m_redpointType, m_extra);
        ApplyState(count > 0, count);
    }

    public void ApplyState(bool isActive, int count)
    {
        if (m_countText is { } text)
        {
            text.Text = m_isExclamationPoint ? "!" : Math.Min(count, MostShown).ToString();
            text.Object.SetActive(count > 0);
        }
        if (m_callbackWithCount != null)
        {
            m_callbackWithCount(isActive, count);
        }
        else if (m_callback != null)
        {
            m_callback(isActive);
        }
        else
        {
            Object.SetActive(isActive);
        }
    }

    protected override void Created()
    {
        m_scaleAnimation = Object.Get<ScaleLoopTweenAnimation>();
        EventManager.addEvent<RedPointType, bool, int, object[]?>(EventName.RedPoint_StateChanged, OnReceiveRedPointStateChanged, m_eventList);
        if (isCheckOnAwake)
        {
            RedPointManager.Instance.CheckRedPoint(m_redpointType, m_extra);
        }
    }

    protected override void Enabled()
    {
        if (m_isPlayAnim)
        {
            m_scaleAnimation?.PlayAnimation();
        }
        else
        {
            m_scaleAnimation?.StopAnimation();
        }
    }

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    private void OnReceiveRedPointStateChanged(RedPointType type, bool isActive, int count, object[]? extra)
    {
        if (type == m_redpointType && type != RedPointType.Root && (extra ?? []).AsSpan().SequenceEqual(m_extra ?? []))
        {
            ApplyState(isActive, count);
        }
    }
}
