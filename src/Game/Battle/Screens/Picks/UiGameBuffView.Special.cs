/*
 * Lets chance pick from the offer. PickByLuck locks the cards and sends
 * Game_OnSpecialBuffSelected; the answer arrives in OnSpecialBuffSelectedEnd, which lists the
 * boosts and starts the m_takeSpecial timer. When that ends, TakeSpecial reports each boost, hides
 * the view and calls InvokeBuff. The answer has to come while the event is being sent, because
 * PickByLuck takes a missing timer to mean that nothing was drawn.
 */
namespace Game;

// Who has luck on his side may leave the cards to it: one to three boosts come at once.
public sealed partial class UiGameBuffView
{
    /// <summary>So long the player sees what he got.</summary>
    private const float SpecialSeconds = 1.5f;

    [Authored] private SceneObject m_specialItem;
    [Authored] private SceneObject m_specialBtnImage;
    [Authored] private SceneObject m_specialBuffText;

    /// <summary>As high as its rows ask for.</summary>
    [Authored] private Box m_specialResponeImage;

    [Authored] private LineLayout m_specialBuffRoot;
    [Authored] private List<BuffRow> m_specialBuffItemList = [];

    private float m_specialResponeImageDefaultHeight;
    private int m_specialResponeImageDefaultItemCount;
    private Tween? m_takeSpecial;

    /// <summary>
    /// Height and row count belong together as the measure for later heights, so they are taken
    /// before any row is added.
    /// </summary>
    private void CacheSpecialLayout() => (m_specialResponeImageDefaultHeight, m_specialResponeImageDefaultItemCount) =
        (m_specialResponeImage.Size.Y, m_specialBuffItemList.Count);

    private void ResetSpecial(bool hasSpecialBuff)
    {
        m_specialItem.SetActive(hasSpecialBuff);
        ShowSpecialResult(false);
    }

    private void ShowSpecialResult(bool isShown)
    {
        m_specialBtnImage.SetActive(!isShown);
        m_specialBuffText.SetActive(!isShown);
        m_specialResponeImage.Object.SetActive(isShown);
    }

    private void PickByLuck()
    {
        if (!CanPick)
        {
            return;
        }
        var (offer, hadRefresh) = (m_buffId, m_shouldShowRefreshControl);
        // Without ids CanPick is false, so neither a card nor a second press of this button gets
        // through while the result shows. The ids are kept in offer in case nothing is drawn.
        m_buffId = null;
        SetRefreshControlVisible(false);
        EventManager.sendEvent(EventName.Game_OnSpecialBuffSelected);
        // Nothing drawn: the cards are still there.
        if (m_takeSpecial is not { IsAlive: true })
        {
            m_buffId = offer;
            SetRefreshControlVisible(hadRefresh);
        }
    }

    private void OnSpecialBuffSelectedEnd(List<BuffBase> randomBuffs)
    {
        // Returning here starts no timer, which is what makes PickByLuck give the cards back.
        if (randomBuffs.Count == 0 || !Object.IsActive)
        {
            return;
        }
        ShowSpecialResult(true);
        // New rows are copies of the first, so at least one must be authored.
        while (m_specialBuffItemList.Count < randomBuffs.Count)
        {
            m_specialBuffItemList.Add(SceneCopy.Make(m_specialBuffItemList[0].Object, m_specialBuffRoot.Object).Get<BuffRow>()!);
        }
        for (var i = 0; i < m_specialBuffItemList.Count; i++)
        {
            m_specialBuffItemList[i].Object.SetActive(i < randomBuffs.Count);
            if (i < randomBuffs.Count)
            {
                m_specialBuffItemList[i].SetBuff(randomBuffs[i]);
            }
        }
        var row = m_specialBuffItemList[0].Object.Box!.Size.Y + m_specialBuffRoot.Spacing;
        // Grows or shrinks from the authored height: with 300 for two rows and 70 per row
        // including spacing, three boosts give 370 and one gives 230.
        var height = m_specialResponeImageDefaultHeight + (randomBuffs.Count - m_specialResponeImageDefaultItemCount) * row;
        m_specialResponeImage.Size = m_specialResponeImage.Size with { Y = height };
        m_takeSpecial = World.Tweens.Call(SpecialSeconds, () => TakeSpecial(randomBuffs));
    }

    private void TakeSpecial(List<BuffBase> buffs)
    {
        // Sends false where a pressed card sends true. The picks go out before the view is hidden,
        // and InvokeBuff follows once all are reported.
        foreach (var buff in buffs)
        {
            EventManager.sendEvent(EventName.Game_Select_Buff, buff.RuntimeID, false);
        }
        SetVisible(false);
        GameManager.Instance.InvokeBuff();
    }
}
