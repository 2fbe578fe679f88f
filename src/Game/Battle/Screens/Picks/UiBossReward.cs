namespace Game;

/// <summary>An elite's basket: three gifts, and what the monsters get for them. All or nothing.</summary>
public sealed class UiBossReward : UiBase
{
    [Authored] private SceneObject m_btnCancel;
    [Authored] private SceneObject m_btnConfirm;
    [Authored] private Label m_debuffExplain;
    [Authored] private UiGameBuffItem[] m_items = [];

    private Action? m_confirm;
    private Action? m_cancel;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        ButtonEvent.Get(m_btnCancel).OnClick(() => Answer(m_cancel));
        ButtonEvent.Get(m_btnConfirm).OnClick(() => Answer(m_confirm));
        EventManager.addEvent<GameOverState>(EventName.Game_Over, _ => Forget(), m_eventList);
    }

    public void SetData(List<BuffBase> rewards, BuffBase debuff, Action confirm, Action cancel)
    {
        (m_confirm, m_cancel) = (confirm, cancel);
        m_debuffExplain.Text = debuff.ToString();
        for (var i = 0; i < m_items.Length; i++)
        {
            m_items[i].Object.SetActive(i < rewards.Count);
            if (i < rewards.Count)
            {
                m_items[i].SetBuff(rewards[i], asTower: rewards[i].TargetType == BuffTargetType.Tower);
            }
        }
        if (GlobalData.Instance.SkipBossReward)
        {
            Answer(m_cancel);
        }
    }

    // No sound of its own: the basket comes in the middle of a fight.
    protected override void OnShow()
    {
    }

    protected override void OnShowActionEnd() => EventManager.sendEvent(EventName.System_InterruptibleDrag, "");

    // Others that fell in the same moment have decided the battle.
    private void Forget()
    {
        if (IsValid())
        {
            Answer(null);
        }
    }

    // Hidden first: the next offer may open at once.
    private void Answer(Action? answer)
    {
        (m_confirm, m_cancel) = (null, null);
        Hide();
        answer?.Invoke();
    }
}
