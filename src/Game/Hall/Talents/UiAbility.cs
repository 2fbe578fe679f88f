using System.Numerics;

namespace Game;

/// <summary>The trees of talents, a page for each. A tap on a leaf tells what it does.</summary>
public sealed class UiAbility : UiBase, IClickHandler
{
    private const int NoNode = -1;

    /// <summary>A switch for each page, in the same order.</summary>
    [Authored] private List<Toggle> abilityStage = [];

    /// <summary>All of them are shown while the screen is made, so that every talent is found.</summary>
    [Authored] private List<SceneObject> abilityStageRoot = [];

    /// <summary>A badge for each page, which tells that something on it can be learned.</summary>
    [Authored] private List<UiRedPoint> badges = [];

    [Authored] private ScrollView scroll;
    [Authored] private ComTop comtop;

    private readonly Dictionary<int, UiAbilityNode> abilityNodeDic = [];

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        comtop.ShowItems(ItemIds.AbilityPoint, ItemIds.RedDiamond, ItemIds.Diamond);
    }

    /// <summary>A tap beside the leaves.</summary>
    public void OnPointerClick(PointerEvent pointer) => Deselect();

    public void RefreshNodeState()
    {
        foreach (var (id, node) in abilityNodeDic)
        {
            node.SetState(AbilityManager.Instance.GetAbilityNodeState(id));
        }
        ShowBadges();
    }

    public void ShowAbilityStage(int stage)
    {
        for (var i = 0; i < abilityStageRoot.Count; i++)
        {
            abilityStageRoot[i].SetActive(i == stage);
        }
        scroll.Position = new Vector2(scroll.Position.X, 1);
    }

    public void HideAbilityContent() => UiManager.Instance.HideIfOpen(UiConfig.UiAbilityContent);

    /// <summary>The first talent that can be learned; its page opens. The guide looks for it by this name.</summary>
    public SceneObject? GetGuideFirstUnlockableNodeTarget()
    {
        var first = abilityNodeDic.Values.Where(static node => node.AbilityState == AbilityState.LOCK).MinBy(static node => node.AbilityID)?.Object;
        if (first != null)
        {
            abilityStage[abilityStageRoot.FindIndex(first.IsIn)].IsOn = true;
        }
        return first;
    }

    protected override void Created()
    {
        foreach (var node in abilityStageRoot.SelectMany(static root => root.GetAllBelow<UiAbilityNode>(withInactive: false)))
        {
            if (!abilityNodeDic.TryAdd(node.AbilityID, node))
            {
                ZyLog.LogError(LogModule.Sys, $"重复的天赋Node:{node.AbilityID}");
            }
        }
        foreach (var (id, node) in abilityNodeDic)
        {
            Connect(id, node);
        }
        for (var i = 0; i < abilityStage.Count; i++)
        {
            var stage = i;
            ButtonEvent.Get(abilityStage[i].Object, clickEffect: false).OnValueChanged(isOn => OnStageSwitched(stage, isOn));
        }
        for (var i = 0; i < badges.Count; i++)
        {
            badges[i].SetParams([.. abilityStageRoot[i].GetAllBelow<UiAbilityNode>(withInactive: false).Select(static node => (object)node.AbilityID)]);
        }
        EventManager.addEvent(EventName.Ability_UI_Update, RefreshNodeState, m_eventList);
        // What talents cost.
        EventManager.addEvent(EventName.User_ItemList_Changed, ShowBadges, m_eventList);
        EventManager.addEvent(EventName.User_BaseInfo_Changed, ShowBadges, m_eventList);
        ShowAbilityStage(0);
    }

    protected override void OnShow()
    {
        base.OnShow();
        RefreshNodeState();
    }

    protected override void Disabled()
    {
        // A copy that is only being made has nothing to say yet.
        if (UiManager.Instance.GetUi(m_uiConfig) == this)
        {
            Deselect();
        }
    }

    private void ShowBadges() => badges.ForEach(static badge => badge.Recount());

    private void Connect(int id, UiAbilityNode node)
    {
        if (CsvConfigManager.GetConfig<CsvAbilityTree>(id) is not { } row)
        {
            ZyLog.LogWarning(LogModule.Sys, $"天赋{id}不在天赋树配表中，跳过");
        }
        else if (abilityNodeDic.TryGetValue(row.ParentNode, out var parent))
        {
            node.SetParentAbility(parent.Object);
        }
        else if (row.AbilityType != CsvAbilityTree.Root)
        {
            ZyLog.LogError(LogModule.Sys, $"试图初始化AbilityNode_{id}时未找到父节点{row.ParentNode}");
        }
    }

    private void OnStageSwitched(int stage, bool isOn)
    {
        if (isOn)
        {
            ShowAbilityStage(stage);
            DotSystem.Track("page_view", m_uiName, $"stage{stage + 1}", "", "", "");
            HideAbilityContent();
        }
    }

    private void Deselect()
    {
        HideAbilityContent();
        EventManager.sendEvent(EventName.Ability_UI_Selected, NoNode);
    }
}
