/*
 * Shows one tower at a time, with its stats, effects and progress to the next level. Everything is
 * drawn by showTowerTips, which the arrows, the two inventory events and outside callers use
 * alike. It keeps the level it drew last, so that a redraw of the same tower at a higher level
 * plays the effect. SetTowerLevel sends the request to raise the tower and blocks further ones
 * through canClick until a redraw or a refusal.
 */
using System.Globalization;
using MessageStruct;

namespace Game;

/// <summary>Everything about one kind of tower. It can be raised and put to use here, and the others are one tap away.</summary>
public sealed class UiTowerTips : UiBase
{
    private const string LevelGainKey = "9b9ede75-a82e-4e51-9a5b-06234c0129bf";
    private const string LevelGainSoFarKey = "feccad95-815f-429c-9bfa-ecce2ae2733b";
    private const string NextBoostKey = "d74e7c3b-7675-4e76-a6dc-4ae28ac05150";
    private const string AllBoostsKey = "871e2dce-3c91-4755-a48a-c7b7839754dc";
    private const string LockedKey = "c7138374-2c6d-476b-a81e-48a3138f712f";

    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_closeBtn;
    [Authored] private SceneObject m_leftBtn;
    [Authored] private SceneObject m_rightBtn;
    [Authored] private ComItem m_comItem;
    [Authored] private Label m_name;
    [Authored] private Image m_progressBar;
    [Authored] private Label m_progressText;
    [Authored] private SceneObject m_levelUp;
    [Authored] private Label m_levelInfo;
    [Authored] private Label m_description;

    /// <summary>The rows for effects, each with the level at which the tower gets it.</summary>
    [Authored] private SceneObject[] m_extraBuffArr = [];

    [Authored] private SceneObject m_confirmBtn;
    [Authored] private SceneObject m_cancelBtn;
    [Authored] private Label m_confirmText;

    /// <summary>Attack, range, attacks in a second and cells taken.</summary>
    [Authored] private Label[] towerInfos = [];

    /// <summary>What its levels add to the attack, beside the attack it begins with.</summary>
    [Authored] private SceneObject m_attackGain;
    [Authored] private Label m_attackGainText;

    [Authored] private Image m_towerFootprint;
    [Authored] private Animator? m_towerLevelUpEffect;

    /// <summary>
    /// Rows of type Tower in table order, filled in Init. The arrows step through it, and
    /// showTowerTips accepts only ids found here.
    /// </summary>
    private List<CsvItem> csvTowerInfoList = [];
    private int current_Id;
    /// <summary>
    /// Level and id as last drawn, kept to notice a raise; both are 0 when the screen has just been
    /// shown. The tower on view is current_Id.
    /// </summary>
    private int m_currTowerLevel;
    private int m_currTowerId;
    private Action? m_confirm;
    private Action? m_cancel;

    /// <summary>False while a request to raise the tower is on its way.</summary>
    private bool canClick = true;

    /// <summary>
    /// Depends on current_Id, so it is right for a tower only after showTowerTips has set that.
    /// </summary>
    private int HighestLevel => CsvConfigManager.GetHighestTowerLevel(current_Id);

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_closeBtn, m_mask);
        ButtonEvent.Get(m_confirmBtn).OnClick(OnClickConfirm);
        ButtonEvent.Get(m_cancelBtn).OnClick(OnClickCancel);
        ButtonEvent.Get(m_leftBtn).OnClick(() => showTowerTips(GetTowerId(-1)));
        ButtonEvent.Get(m_rightBtn).OnClick(() => showTowerTips(GetTowerId(+1)));
        ButtonEvent.Get(m_levelUp).OnClick(SetTowerLevel);
        EventManager.addEvent<int>(EventName.Inventory_Ui_Tower_Tips, OnTowerRaised, m_eventList);
        EventManager.addEvent<InventoryItem[]>(EventName.Inventory_Tower_Change, OnTowerChanged, m_eventList);
        csvTowerInfoList = CsvConfigManager.GetConfig<CsvItem>().FindAll(static row => row.Type == (int)ItemType.Tower);
        m_comItem.Init(0);
        m_comItem.SetClickCallback(static _ => { });
    }

    public void showTowerTips(int id)
    {
        // An id that is no tower changes nothing on the screen.
        if (csvTowerInfoList.Find(row => row.ID == id) is not { } row)
        {
            return;
        }
        // Has to be set before ShowProgress, which reads HighestLevel.
        current_Id = id;
        var owned = InventoryManager.Instance.GetInventory(id);
        // Level 0 stands for a tower not owned, here and in the methods below.
        var level = owned?.level ?? 0;
        m_comItem.Init(id);
        m_comItem.SetRarityType(AssetBundleManager.Instance.GetItemTowerRaritySprite(row.RarityType));
        m_name.Text = $"<color=#{RarityUtil.GetHeroOrTowerRarity(row.RarityType)}>{row.Name_L}</color>";
        m_levelInfo.Text = GetLevelString(row, level);
        m_description.Text = UiOptionalItemHelper.GetItemDescription(row);
        // The first level adds nothing. Rarity 2 at level 4 gives 40 * 3 = 120 percent; the lower
        // bound keeps level 0 from giving a negative gain.
        ShowInfo(id, GainPerLevel(row.RarityType) * Math.Max(0, level - 1));
        ShowEffects(row, level);
        ShowProgress(level, owned?.exp ?? 0, InventoryManager.Instance.GetTowerExp(level, row.RarityType));
        // Plays only if this same tower was drawn before at a lower level above 0. Turning to
        // another tower, the first drawing after opening and a tower just unlocked do not count.
        if (m_currTowerId == id && m_currTowerLevel != 0 && m_currTowerLevel < level)
        {
            PlayLevelUp();
        }
        // Frees SetTowerLevel again once a raise has led to a redraw. Turning to another tower
        // frees it as well.
        canClick = true;
        m_currTowerLevel = level;
        m_currTowerId = id;
        m_confirmText.Text = LocalizedUtil.Instance.StringHelper(CommonTextKeys.Equip);
        // Equipping is offered only for an owned tower above level 0 that is not in use. The
        // cancel action is empty but not null, which keeps its button visible; the click then only
        // closes the screen.
        SetButtonClick(owned is { level: > 0, IsTowerUse: false } ? () => EquipTower(id) : null, static () => { });
    }

    /// <summary>A button without an action is hidden.</summary>
    public void SetButtonClick(Action? confirm, Action? cancel)
    {
        m_confirm = confirm;
        m_cancel = cancel;
        m_confirmBtn.SetActive(confirm != null);
        m_cancelBtn.SetActive(cancel != null);
    }

    public void OnClickConfirm()
    {
        m_confirm?.Invoke();
        Hide();
    }

    public void OnClickCancel()
    {
        m_cancel?.Invoke();
        Hide();
    }

    public void PlayLevelUp()
    {
        if (m_towerLevelUpEffect is { Object: var effect })
        {
            // Assigned, not added, so repeated plays keep a single handler, which hides the effect
            // at its end.
            effect.GetOrAdd<AnimatorEventComponent>().onAnimationEnd = () => effect.SetActive(false);
            // From its start, also when it still plays.
            effect.SetActive(false);
            effect.SetActive(true);
        }
    }

    protected override void OnShow()
    {
        base.OnShow();
        m_towerLevelUpEffect?.Object.SetActive(false);
        canClick = true;
        // Forgetting the last level keeps a tower that was raised while the screen was closed from
        // playing the effect when it is next drawn.
        m_currTowerLevel = 0;
        m_currTowerId = 0;
    }

    /// <summary>In percent of the attack.</summary>
    private static int GainPerLevel(int rarity) => rarity switch { 1 => 30, 2 => 40, 3 => 50, _ => 0 };

    /// <summary>What each level adds to the attack, in percent, and how much it is by now.</summary>
    private static string GetLevelString(CsvItem row, int level)
    {
        // A tower whose first row has an attack of 0 gains nothing from a percentage, so its
        // boosts are described instead.
        if (FirstRowOf(row.ID) is { Attack: 0 })
        {
            return GetBoostString(row, level);
        }
        // Rarity 3 at level 3 reads 50 per level and 100 so far. Below level 2 there is no sum
        // yet, so only the gain per level is named.
        var gain = GainPerLevel(row.RarityType);
        return level < 2
            ? LocalizedUtil.Instance.StringHelper(LevelGainKey, gain.ToString())
            : LocalizedUtil.Instance.StringHelper(LevelGainSoFarKey, gain.ToString(), ((level - 1) * gain).ToString());
    }

    /// <summary>Without attack a level is worth the boost that it opens.</summary>
    private static string GetBoostString(CsvItem row, int level)
    {
        // Finds the lowest opening level above the present one. With boosts at 3, 5 and 7, level 3
        // gives 5, while level 7 leaves none and gives 0, which selects the text for all boosts
        // opened. A boost without a row counts as 0 and drops out.
        var next = (row.ExtraBuffs ?? []).Select(static boost => CsvConfigManager.GetConfig<CsvBuff>(boost)?.TowerLevel ?? 0)
            .Where(opensAt => opensAt > level).DefaultIfEmpty().Min();
        return next > 0 ? LocalizedUtil.Instance.StringHelper(NextBoostKey, next.ToString()) : LocalizedUtil.Instance.StringHelper(AllBoostsKey);
    }

    private static CsvTower? FirstRowOf(int id) => CsvConfigManager.GetConfig((int)ItemIds.TowerOf(id), 1);

    /// <summary>
    /// Draws the values of the tower's first row; what levels add appears only in the separate gain
    /// label. The gain is in percent.
    /// </summary>
    private void ShowInfo(int id, int gain)
    {
        if (FirstRowOf(id) is not { } tower)
        {
            return;
        }
        var size = tower.Size;
        // The order must match the labels in towerInfos, of which there may be no more than four.
        // An interval of 0.4 gives "2.5" attacks, and one of 0 gives "0" instead of a division by
        // zero.
        string[] values =
        [
            tower.Attack.ToString(CultureInfo.InvariantCulture),
            tower.AttackRange.ToString(CultureInfo.InvariantCulture),
            tower.AttackInterval > 0 ? (1 / tower.AttackInterval).ToString("F1", CultureInfo.InvariantCulture) : "0",
            ((int)(size[0] * size[1])).ToString(),
        ];
        for (var i = 0; i < towerInfos.Length; i++)
        {
            towerInfos[i].Text = values[i];
        }
        // Hidden at level 1 and below, and for towers without attack. An attack of 20 with a gain
        // of 120 percent shows "+24".
        m_attackGain.SetActive(gain > 0 && tower.Attack > 0);
        m_attackGainText.Text = $"+{(tower.Attack * gain / 100).ToString("F0", CultureInfo.InvariantCulture)}";
        m_towerFootprint.Sprite = AssetBundleManager.Instance.GetTowerGridSprite(size[0], size[1]);
    }

    private void ShowEffects(CsvItem row, int level)
    {
        for (var i = 0; i < m_extraBuffArr.Length; i++)
        {
            var line = m_extraBuffArr[i];
            // Rows beyond the tower's effects get id 0 and are hidden without a log entry. An id
            // that has no effect in the table is hidden too, but logged.
            var id = row.ExtraBuffs?.ElementAtOrDefault(i) ?? 0;
            var effect = id == 0 ? null : CsvConfigManager.GetConfig<CsvBuff>(id);
            if (id != 0 && effect == null)
            {
                ZyLog.LogError(LogModule.Tower, $"csvBuff is null  {id}");
            }
            line.SetActive(effect != null);
            if (effect != null)
            {
                line.Find("point/level@")!.Get<Label>()!.Text = effect.TowerLevel.ToString();
                line.Find("info@")!.Get<Label>()!.Text = BuffManager.ToString(id);
                // The lock goes away at the very level that opens the effect: for 5 it shows at 4
                // and not at 5.
                line.Find("lock@")!.SetActive(level < effect.TowerLevel);
            }
        }
    }

    private void ShowProgress(int level, int pieces, int need)
    {
        var text = LocalizedUtil.Instance;
        var isHighest = level >= HighestLevel;
        // Needs an owned tower below its highest level and enough pieces for the next one.
        m_levelUp.SetActive(level != 0 && !isHighest && pieces >= need);
        m_comItem.SetText(level == 0 ? text.StringHelper(LockedKey) : ComItem.GetLevelText(level));
        m_progressText.Text = isHighest ? text.StringHelper(CommonTextKeys.HighestLevel) : $"{pieces}/{need}";
        // Full at the highest level, where need no longer matters. Otherwise 4 pieces of 10 fill
        // 0.4, and a need of 0 gives an empty bar instead of a division by zero.
        m_progressBar.Fill = isHighest ? 1 : need <= 0 ? 0 : (float)pieces / need;
    }

    private static void EquipTower(int id)
    {
        // A positive index is taken as the place for the tower at once. With any other result the
        // player chooses on a separate screen.
        if (InventoryManager.Instance.GetTowerInUseIndex() is var free and > 0)
        {
            InventoryManager.Instance.SetTowerInUse(free, id);
        }
        else
        {
            UiManager.Instance.Show<UiInventoryTowerSelect>(UiConfig.UiInventoryTowerSelect, choice => choice.SetID(id));
        }
    }

    private void SetTowerLevel()
    {
        // Lets one request through at a time, so quick taps do not send several.
        if (!canClick)
        {
            return;
        }
        if (InventoryManager.Instance.GetInventory(current_Id)?.level >= HighestLevel)
        {
            UiToast.ShowText(CommonTextKeys.HighestLevel);
            return;
        }
        // Set before the request goes out; set afterwards, it would undo a refusal that arrived at
        // once and leave the button blocked.
        canClick = false;
        ZyLog.Log(LogModule.Tower, $"{current_Id}升级");
        GuideManager.Instance.NotifyGameEvent("guide_tower_upgraded_once");
        InventoryManager.Instance.UpdateTowerLevel(current_Id, refused: reply =>
        {
            canClick = true;
            // Other refusals bring up the message here, while ServerTrouble adds none. The button
            // is free again in both cases.
            if (reply.ret != Ret.ServerTrouble)
            {
                UiToast.ShowText(CommonTextKeys.UpgradeFailed);
            }
        });
    }

    /// <summary>The next tower of the table; after the last comes the first.</summary>
    private int GetTowerId(int step)
    {
        // Adding the count keeps the step back from the first tower positive, since % in C# keeps
        // the sign. With five towers, 0 - 1 becomes 4, and 4 + 1 becomes 0.
        var place = csvTowerInfoList.FindIndex(row => row.ID == current_Id) + step;
        return csvTowerInfoList[(place + csvTowerInfoList.Count) % csvTowerInfoList.Count].ID;
    }

    private void OnTowerRaised(int id)
    {
        // Sounds for whichever tower was raised, even when another one is on view.
        AudioManager.Instance?.PlaySound("equip");
        // The player may look at another one by now.
        if (id == current_Id)
        {
            showTowerTips(id);
        }
    }

    private void OnTowerChanged(InventoryItem[] towers)
    {
        // Also redraws while the screen has lost focus, so it is up to date when that returns. The
        // id is 0 until a tower has been shown, and there is nothing to redraw then.
        if ((IsValid() || IsLostFocus()) && current_Id != 0)
        {
            showTowerTips(current_Id);
        }
    }
}
