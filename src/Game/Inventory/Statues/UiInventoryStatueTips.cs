/*
 * Shows one statue with its values, affixes and prices, and sends what the player does with it.
 * ShowStatueTips stores the statue in m_statue and draws it; the buttons act on that field, and
 * Ask sends its id. ShowAnswer draws the statue that an answer brings, if it is still the one
 * shown. Apart from answers, OnStatueDataUpdate follows changes in the player's data and hides the
 * screen once the statue is gone.
 */
using MessageStruct;

namespace Game;

/// <summary>Everything about one statue, and what can be done with it.</summary>
public sealed partial class UiInventoryStatueTips : UiInventoryTips
{
    [Authored] private ComTop m_comtop;
    [Authored] private SceneObject m_btnUpgrade1;
    [Authored] private SceneObject m_btnUpgrade3;
    [Authored] private SceneObject m_btnSell;
    [Authored] private Label m_upgrade1CostText;
    [Authored] private Label m_upgrade3CostText;
    [Authored] private Label m_sellPriceText;
    [Authored] private SceneObject m_btnClose;

    /// <summary>Its id is 0 until one was shown.</summary>
    private Statue m_statue;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        ButtonEvent.Get(m_btnUpgrade1).OnClick(() => OnClickUpgrade(1));
        ButtonEvent.Get(m_btnUpgrade3).OnClick(() => OnClickUpgrade(3));
        ButtonEvent.Get(m_btnSell).OnClick(OnClickSell);
        ButtonEvent.Get(m_btnClose).OnClick(() => Hide());
        EventManager.addEvent(EventName.User_Inventory_Statue_Data_Update, OnStatueDataUpdate, m_eventList);
    }

    public void ShowStatueTips(Statue statue)
    {
        m_statue = statue;
        if (CsvConfigManager.GetConfig<CsvItem>(statue.tid) is not { } row)
        {
            ZyLog.LogError(LogModule.Sys, $"statue item config is null, tid:{statue.tid}");
            return;
        }
        m_title.Text = row.Name_L;
        m_icon.Sprite = AssetBundleManager.Instance.GetItemSprite(statue.tid);
        m_content.Text = UiOptionalItemHelper.GetItemDescription(row);
        m_level.Text = GetStatueItemLevelText(statue.level);
        ShowRarity(statue.rarity);
        SetMainAffix(statue);
        AffixDisplayRule.ShowStatue(m_affixRoot, m_affixList, statue.statue_skill);
        SetStatueButtons(statue);
    }

    public void OnClickEquip()
    {
        // A pos of 1 marks the statue in use, which is the same test that gives the button its
        // text.
        if (m_statue.pos == 1)
        {
            Ask(StatueChange.StatueCancelEquip, false, reply => ShowAnswer(reply));
        }
        else
        {
            // The flag is true when some other statue is in use already; a tid of 0 stands for
            // none.
            Ask(StatueChange.StatueEquip, InventoryManager.Instance.GetEquipmentStatue().tid != 0, reply => ShowAnswer(reply));
        }
    }

    /// <param name="count">Levels: one or three.</param>
    public void OnClickUpgrade(int count)
    {
        if (m_statue.id != 0)
        {
            Ask(count < 3 ? StatueChange.StatueUpgrade : StatueChange.StatueUpgradeThree, false, reply =>
            {
                // ShowAnswer gives false for a refusal and for an answer without a statue. Both
                // bring the message, except for ServerTrouble, which gets none here.
                if (!ShowAnswer(reply) && reply.ret != Ret.ServerTrouble)
                {
                    UiToast.ShowText(CommonTextKeys.UpgradeFailed);
                }
            });
        }
    }

    public void OnClickSell()
    {
        if (m_statue.id != 0)
        {
            // Nothing is sold yet: Sell is handed to the question. At 100 coins per upgrade step,
            // a basic price of 50 and level 2, the price named is 100 * 0.25 * 2 * 3 + 50 = 200.
            UiManager.Instance.Show<UiTips>(UiConfig.UITips, question => question.SetContent(
                LocalizedUtil.Instance.StringHelper(SellKey, GetSellPrice(m_statue).ToString()), Sell, static () => { }));
        }
    }

    public override void OnClickReforge() =>
        UiManager.Instance.Show<UiInventoryReforge>(UiConfig.UiInventoryReforge, forge => forge.SetStatueData(m_statue));

    public override void OnClickSuperiorReforge() => UiManager.Instance.Show<UiInventorySuperiorReforge>(
        UiConfig.UiInventorySuperiorReforge, forge => forge.SetStatueData(m_statue));

    protected override void OnShow()
    {
        base.OnShow();
        m_comtop.ShowItems(ItemIds.RedDiamond, ItemIds.Diamond);
    }

    private void Sell() => Ask(StatueChange.StatueSell, false, reply =>
    {
        // The screen may be gone when the answer comes, so it is hidden only if it is still valid.
        if (reply.ret == 1 && IsValid())
        {
            Hide();
        }
    });

    private void Ask(int cat, bool isChange, Action<S_To_C_1035> answered) =>
        InventoryManager.Instance.StatueControll(cat, m_statue.id, 0, isChange, answered);

    /// <summary>
    /// True means that the request succeeded, not that something was drawn: an answer about a
    /// statue no longer shown also gives true, so that OnClickUpgrade reports no failure.
    /// </summary>
    private bool ShowAnswer(S_To_C_1035 reply)
    {
        if (reply.ret != 1 || reply.statue.tid == 0)
        {
            return false;
        }
        // The player may look at another one by now.
        if (reply.statue.id == m_statue.id)
        {
            ShowStatueTips(reply.statue);
        }
        return true;
    }

    private void OnStatueDataUpdate()
    {
        // The event can come before any statue was shown, when there is nothing to look for.
        if (m_statue.id == 0 || !IsValid())
        {
            return;
        }
        // FindIndex gives -1 for a statue that is gone, and a missing user or list is made -1 too.
        // So from index 0 on neither can be null, which the lookup below relies on.
        var index = UserManager.Current?.Statue?.FindIndex(statue => statue.id == m_statue.id) ?? -1;
        if (index < 0)
        {
            Hide();
        }
        else
        {
            ShowStatueTips(UserManager.Current!.Statue![index]);
        }
    }

    private void SetMainAffix(Statue statue)
    {
        if (CsvConfigManager.GetConfig<CsvBaseValueTemplate>(statue.buff_id) is { } template)
        {
            SetInfoTextFromTemplate(m_infoName, m_infoValue, template.Name_L, GetBaseValue(template, statue));
        }
        else
        {
            // Both texts are emptied, or the value of the statue shown before would remain.
            m_infoName.Text = m_infoValue.Text = "";
        }
    }

    private void SetStatueButtons(Statue statue)
    {
        var row = CsvConfigManager.GetConfig<CsvStatue>(statue.tid);
        // Without a row the base is 0. Then levelsLeft is 0 as well, and row is not touched again
        // below.
        var upgradeBase = row?.UpgradeCoins.OfRarity(statue.rarity) ?? 0;
        var sellPrice = GetSellPrice(statue);
        // With a highest level of 10 and a statue at 8, two levels are left: the button for one
        // level shows, the one for three does not.
        var levelsLeft = upgradeBase > 0 ? row!.Level.OfRarity(statue.rarity) - statue.level : 0;
        SetConfirmText(LocalizedUtil.Instance.StringHelper(statue.pos == 1 ? TakeOffKey : CommonTextKeys.Equip));
        SetButtonClick(OnClickEquip, null);
        m_btnUpgrade1.SetActive(levelsLeft > 0);
        m_btnUpgrade3.SetActive(levelsLeft > 2);
        m_btnSell.SetActive(sellPrice > 0);
        // Each level costs the base times its number. With a base of 100 at level 2, one level
        // reads "-300", and three read "-1200" for 300 + 400 + 500.
        m_upgrade1CostText.Text = Signed(GetUpgradeCost(upgradeBase, statue.level, 1));
        m_upgrade3CostText.Text = Signed(GetUpgradeCost(upgradeBase, statue.level, 3));
        m_sellPriceText.Text = Signed(sellPrice);
    }
}
