namespace Game;

/// <summary>
/// Offers boosts over the battle, which waits until the player has chosen. It only reports the choice. How an offer appears, the cards for
/// an advertisement and the lucky pick have files of their own.
/// </summary>
public sealed partial class UiGameBuffView : Component
{
    [Authored] private UiGameBuffItem[] m_items = [];
    [Authored] private SceneObject m_btnVisible;
    [Authored] private SceneObject m_btnShowBuffs;

    private readonly EventManager.EventHandlerList m_eventList = [];

    /// <summary>The runtime ids on the cards; null while none can be picked.</summary>
    private int[]? m_buffId;

    private bool m_isAnimating;
    private bool m_isSelectingBuff;

    /// <summary>Tells the offers apart for advertisements that end late.</summary>
    private int m_buffOfferVersion;

    private bool CanPick => m_buffId != null && !m_isAnimating && !m_isSelectingBuff;

    public void SetVisible(bool isVisible) => Object.SetActive(isVisible);

    /// <param name="isCustomBuff">An offer that cannot be exchanged for another.</param>
    public void Show(List<BuffBase> buffs, bool hasSpecialBuff, bool isCustomBuff, BuffViewShowAnimType animType)
    {
        // Anew also in place of other cards: what was under way for them ends, and these have to be read, too.
        SetVisible(false);
        SetVisible(true);
        Get<FirstGlance>()!.Begin();
        m_buffId = [.. buffs.Select(static buff => buff.RuntimeID)];
        for (var i = 0; i < m_items.Length; i++)
        {
            m_items[i].Object.SetActive(i < buffs.Count);
            if (i < buffs.Count)
            {
                m_items[i].SetBuff(buffs[i], asTower: (buffs[i].TargetType & BuffTargetType.Tower) != 0);
            }
        }
        ResetSpecial(hasSpecialBuff);
        UpdateTextRefresh();
        AudioManager.Instance?.PlaySound("buff_show");
        if (animType == BuffViewShowAnimType.A)
        {
            PlayItemsEnterAnimation(!isCustomBuff);
        }
        else
        {
            PlaySimpleShowAnimation(!isCustomBuff);
        }
    }

    protected override void Created()
    {
        CacheLayout();
        for (var i = 0; i < m_items.Length; i++)
        {
            var index = i;
            m_items[i].m_clickStartCallback = TryBeginSelectBuff;
            m_items[i].m_clickEndCallback = () => OnClickItem(index);
        }
        ButtonEvent.Get(m_btnRefresh_cn).OnClick(TryRefreshBuff);
        ButtonEvent.Get(m_btnRefresh_en).OnClick(TryRefreshBuff);
        ButtonEvent.Get(m_btnShowBuffs).OnClick(ShowPickedBuffs);
        ButtonEvent.Get(m_specialBtnImage).OnClick(PickByLuck);
        EventManager.addEvent<LanguageType>(EventName.Language_Switching, _ => RefreshRefreshControlLanguage(), m_eventList);
        EventManager.addEvent<List<BuffBase>>(EventName.Game_OnSpecialBuffSelectedEnd, OnSpecialBuffSelectedEnd, m_eventList);
    }

    protected override void Disabled() => ForgetOffer();

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    // Whatever was under way for it must not reach the next one, nor the hall.
    private void ForgetOffer()
    {
        m_buffOfferVersion++;
        m_buffId = null;
        m_showSequence?.Kill();
        m_takeSpecial?.Kill();
        (m_isAnimating, m_isSelectingBuff, m_shouldShowRefreshControl) = (false, false, false);
        foreach (var card in m_items)
        {
            card.ResetDisplay();
        }
    }

    private bool TryBeginSelectBuff()
    {
        if (!CanPick)
        {
            return false;
        }
        m_isSelectingBuff = true;
        SetRefreshControlVisible(false);
        return true;
    }

    private void OnClickItem(int index)
    {
        var picked = m_buffId![index];
        SetVisible(false);
        EventManager.sendEvent(EventName.Game_Select_Buff, picked, true);
        AudioManager.Instance?.PlaySound("buff_select");
    }

    // Once a card is pressed, the battle would go on behind the list.
    private void ShowPickedBuffs()
    {
        if (CanPick)
        {
            UiManager.Instance.Show<UiBase>(UiConfig.UIBattleBuff);
        }
    }
}
