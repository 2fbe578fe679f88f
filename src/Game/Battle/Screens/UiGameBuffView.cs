/*
 * Fills a fixed row of authored cards with the boosts on offer and reports the one that is tapped.
 * Created ties each card to its index once; Show then copies the offer into m_buffs and fills the
 * cards in the same order, so the index of a tapped card finds its boost. The tap hides the view
 * and sends the boost's RuntimeID with Game_Select_Buff.
 */
namespace Game;

/// <summary>Boosts to choose from. The battle waits until one is tapped.</summary>
public sealed class UiGameBuffView : Component
{
    [Authored] private SceneObject[] m_items = [];

    private readonly List<BuffBase> m_buffs = [];

    public void SetVisible(bool isVisible) => Object.SetActive(isVisible);

    public void Show(List<BuffBase> buffs, bool hasSpecialBuff, bool isCustomBuff, BuffViewShowAnimType animType)
    {
        SetVisible(true);
        m_buffs.Clear();
        m_buffs.AddRange(buffs);
        for (var i = 0; i < m_items.Length; i++)
        {
            // Cards beyond the offer are hidden: with three cards and two boosts, the card at
            // index 2 goes dark.
            m_items[i].SetActive(i < buffs.Count);
            if (i < buffs.Count)
            {
                Fill(m_items[i], buffs[i]);
            }
        }
        AudioManager.Instance?.PlaySound("buff_show");
    }

    protected override void Created()
    {
        for (var i = 0; i < m_items.Length; i++)
        {
            // The lambda needs a copy of its own, since all turns of a for loop share i, which
            // ends at m_items.Length.
            var index = i;
            ButtonEvent.Get(m_items[i]).OnClick(() => OnClickItem(index));
        }
    }

    private static void Fill(SceneObject card, BuffBase buff)
    {
        var isNewTower = buff.CsvID == BuffCSVID.AddTower;
        card.Find("boost")!.SetActive(!isNewTower);
        card.Find("newTower")!.SetActive(isNewTower);
        card.Find(isNewTower ? "newTower/explain" : "boost/explain")!.Get<Label>()!.Text = buff.ToString();
        card.Find("title")!.Get<Label>()!.Text = buff.GetTitle();
        card.Find("count/taken")!.Get<Label>()!.Text = $"<color=#F1BE64>{buff.GetSelectCount()}</color>";
        var icon = card.Find("icon")!;
        icon.Get<Image>()!.Sprite = buff.GetIcon();
        // Without a sprite the icon is hidden, so that no empty image is drawn.
        icon.SetActive(icon.Get<Image>()!.Sprite != null);
    }

    private void OnClickItem(int index)
    {
        SetVisible(false);
        AudioManager.Instance?.PlaySound("buff_select");
        EventManager.sendEvent(EventName.Game_Select_Buff, m_buffs[index].RuntimeID, true);
    }
}
