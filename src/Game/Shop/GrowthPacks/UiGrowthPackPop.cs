/*
 * Fills the popup for one growth pack: SetPack lights the background of its rarity, hands the pack
 * to the embedded item and picks a title by what the pack holds. When that item reports that the
 * time is over, the popup lets the manager refresh the expired packs and then hides.
 */
using MessageStruct;

namespace Game;

/// <summary>A growth pack that has just been offered.</summary>
public sealed class UiGrowthPackPop : UiBase
{
    private const string TowerPackKey = "31bcfceb-fc3f-4443-8f4a-e0b61f46ecca";
    private const string HeroPackKey = "bf189d59-d9c6-473d-b51b-b8f111dd33c1";

    [Authored] private UiGrowthPackItem m_item;
    [Authored] private Label m_title;
    [Authored] private SceneObject m_closeButton;
    [Authored] private SceneObject m_maskButton;

    // By rarity.
    [Authored] private SceneObject[] m_rarityBgs = [];

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_closeButton, m_maskButton);
        m_item.Expired += _ => HideExpired();
    }

    public void SetPack(MsgGrowthPack pack)
    {
        var rarity = UiGrowthPackItem.GetPackRarity(pack);
        for (var i = 0; i < m_rarityBgs.Length; i++)
        {
            // Rarity counts from 1 and the array from 0, so rarity 3 lights index 2; a rarity
            // outside the array lights none.
            m_rarityBgs[i].SetActive(i + 1 == rarity);
        }
        m_item.SetPack(pack);
        m_title.Text = ItemKind.Of(pack.item_id) switch
        {
            ItemType.Tower => LocalizedUtil.Instance.StringHelper(TowerPackKey),
            ItemKind.Hero => LocalizedUtil.Instance.StringHelper(HeroPackKey),
            _ => "---",
        };
    }

    private void HideExpired()
    {
        GrowthPackManager.Instance.RefreshExpiredPacks();
        // Asked after the refresh, so Hide is skipped if the popup has stopped being valid by
        // then.
        if (IsValid())
        {
            Hide();
        }
    }
}
