/*
 * Keeps a tree of badge counts, built once in the constructor, where leaves count through the
 * manager or checker given to them and branches add up their children. CheckRedPoint is the way in
 * after a change: it recounts one node, stores the result, sends RedPoint_StateChanged for the
 * badges to hear, and climbs towards the root. GetRedPointCount runs the same count without
 * storing or sending anything. On logout, after Init has subscribed to it, the stored counts
 * return to 0.
 */
namespace Game;

/// <summary>The badges as one tree. Whoever owns data has its leaf checked when they change; the branches above follow.</summary>
public sealed class RedPointManager
{
    private readonly Dictionary<RedPointType, RedPointNode> m_dicRedPoint = [];
    /// <summary>
    /// One instance serves all plain branches, since it keeps no state and works from the node
    /// passed in.
    /// </summary>
    private readonly BranchRedPointChecker m_branches = new();

    private RedPointManager() => RegisterNode();

    public static RedPointManager Instance => GameService<RedPointManager>.Get(static () => new RedPointManager());

    public void Init() => EventManager.addEvent(EventName.System_Logout, ClearForLogout);

    /// <summary>Counts anew and tells the badges. With an extra, only badges that were given the same one show it.</summary>
    public int CheckRedPoint(RedPointType type, params object[]? extra)
    {
        if (!m_dicRedPoint.TryGetValue(type, out var node))
        {
            ZyLog.LogError(LogModule.Sys, $"红点树中没有{type}类型，检查失败");
            return 0;
        }
        // No extra and an empty one both become null, so checkers and badges meet a single form of
        // "not narrowed".
        var given = extra is { Length: > 0 } ? extra : null;
        var before = node.count;
        node.count = GetRedPointCount(type, given);
        // Sent even when the count is unchanged, because a badge that has just been created asks
        // for a check and learns its state from this event.
        EventManager.sendEvent(EventName.RedPoint_StateChanged, type, node.isActive, node.count, given);
        // Without an extra, the climb ends at the first node whose count did not change. With one,
        // node.count holds only the narrowed number, which is no measure of change, so the parent
        // is always checked. If three days wait and one is checked by its place, the leaf stores
        // 1, but its parent counts afresh through the checkers and still gets 3.
        if (node.m_parentNode is { } parent && (given != null || node.count != before))
        {
            CheckRedPoint(parent.m_type);
        }
        return node.count;
    }

    /// <summary>Only counts.</summary>
    public int GetRedPointCount(RedPointType type, params object[]? extra)
    {
        if (m_dicRedPoint.TryGetValue(type, out var node))
        {
            // A negative result from a checker is raised to 0. The stored count stays as it was,
            // so a badge can recount for itself without disturbing the others.
            return Math.Max(0, node.m_checker.GetRedPointCount(node, extra is { Length: > 0 } ? extra : null));
        }
        ZyLog.LogError(LogModule.Sys, $"RedPoint type not found: {type}");
        return 0;
    }

    public void ClearForLogout()
    {
        // Branches store their own counts and are visited here like leaves, so there is no need to
        // climb. Nodes already at 0 are left out and send no event.
        foreach (var node in m_dicRedPoint.Values.Where(static node => node.count != 0))
        {
            node.count = 0;
            EventManager.sendEvent(EventName.RedPoint_StateChanged, node.m_type, false, 0, (object[]?)null);
        }
    }

    private static void BindNode(RedPointNode cur, RedPointNode parent)
    {
        // Both directions are needed: branches sum over the children, and a check climbs through
        // the parent.
        parent.m_children.Add(cur);
        cur.m_parentNode = parent;
    }

    /// <summary>A leaf names who counts it. Those without anybody stay dark.</summary>
    private void RegisterNode()
    {
        var inventory = InventoryManager.Instance;
        var quests = QuestManager.Instance;
        var shops = ShopManager.Instance;
        // One checker for both attendance leaves; it receives the node and goes by its type.
        AttendanceRedPointChecker attendance = new();

        // The root comes first because Add looks the parent up at once. The same order holds all
        // the way down: a parent must be registered before its children.
        Add(RedPointType.Root, checker: new RootRedPointChecker());
        // Without a checker a node becomes a branch and sums its children, or shows 0 as long as
        // it has none.
        Add(RedPointType.ComActionBar_Bag, RedPointType.Root);
        Add(RedPointType.ComActionBar_Base, RedPointType.Root);
        Add(RedPointType.ComActionBar_Shop, RedPointType.Root);
        Add(RedPointType.ComActionBar_Ability, RedPointType.Root, AbilityManager.Instance);

        Add(RedPointType.HallMain_Attendance, RedPointType.ComActionBar_Base);
        Add(RedPointType.HallMain_Quest, RedPointType.ComActionBar_Base);
        Add(RedPointType.HallMain_Travel, RedPointType.ComActionBar_Base);
        // A node with its own checker gets its count from there alone. Children added below it
        // would still trigger its check but would not be summed.
        Add(RedPointType.HallMain_Warehouse, RedPointType.ComActionBar_Base, inventory);
        Add(RedPointType.HallMain_Hero, RedPointType.ComActionBar_Base);
        Add(RedPointType.HallMain_Menu, RedPointType.ComActionBar_Base);
        Add(RedPointType.Menu_Mail, RedPointType.HallMain_Menu, new EmailRedPointChecker());

        Add(RedPointType.Attendance_Attend, RedPointType.HallMain_Attendance);
        Add(RedPointType.Attendance_ContinueAttend, RedPointType.HallMain_Attendance);
        // A change here passes through Attendance_Attend, HallMain_Attendance and
        // ComActionBar_Base to the root, as long as each count on the way changes.
        Add(RedPointType.Attendance_Attend_Item, RedPointType.Attendance_Attend, attendance);
        Add(RedPointType.Attendance_ContinueAttend_Item, RedPointType.Attendance_ContinueAttend, attendance);

        Add(RedPointType.Quest_Daily, RedPointType.HallMain_Quest, quests);
        Add(RedPointType.Quest_Weekly, RedPointType.HallMain_Quest, quests);
        Add(RedPointType.Quest_Achive, RedPointType.HallMain_Quest, quests);

        Add(RedPointType.Travel_Daily, RedPointType.HallMain_Travel);
        Add(RedPointType.Travel_Weekly, RedPointType.HallMain_Travel);
        Add(RedPointType.Travel_Monthly, RedPointType.HallMain_Travel);
        Add(RedPointType.Travel_Daily_Ad, RedPointType.Travel_Daily, shops);
        Add(RedPointType.Travel_Weekly_Ad, RedPointType.Travel_Weekly, shops);
        Add(RedPointType.Travel_Monthly_Ad, RedPointType.Travel_Monthly, shops);

        Add(RedPointType.Hero_Select_CanLevelUp, RedPointType.HallMain_Hero, HeroManager.Instance);

        Add(RedPointType.Inventory_Item, RedPointType.ComActionBar_Bag);
        Add(RedPointType.Inventory_Tower, RedPointType.ComActionBar_Bag);
        Add(RedPointType.Inventory_Statue, RedPointType.ComActionBar_Bag);
        Add(RedPointType.Inventory_Currency, RedPointType.ComActionBar_Bag);
        Add(RedPointType.Inventory_Item_NewOrRarityUp, RedPointType.Inventory_Item, inventory);
        Add(RedPointType.Inventory_Tower_CanLevelUp, RedPointType.Inventory_Tower, inventory);
        Add(RedPointType.Inventory_Statue_IsNew, RedPointType.Inventory_Statue, inventory);
        Add(RedPointType.Inventory_Currency_New, RedPointType.Inventory_Currency, inventory);

        Add(RedPointType.Shop_Page1, RedPointType.ComActionBar_Shop);
        Add(RedPointType.Shop_Page2, RedPointType.ComActionBar_Shop);
        Add(RedPointType.Shop_Page3, RedPointType.ComActionBar_Shop);
        Add(RedPointType.Shop_DailyPack, RedPointType.Shop_Page1);
        // Two leaves share this branch, so 1 for the refresh and 1 for the ad show as 2 on the
        // daily pack.
        Add(RedPointType.Shop_DailyPack_Refresh, RedPointType.Shop_DailyPack, shops);
        Add(RedPointType.Shop_DailyPack_Ad, RedPointType.Shop_DailyPack, shops);
        Add(RedPointType.Shop_Treasure, RedPointType.Shop_Page2);
        Add(RedPointType.Shop_Treasure_Ad, RedPointType.Shop_Treasure, shops);
        Add(RedPointType.Shop_Treasure_Key, RedPointType.Shop_Treasure, shops);

        Add(RedPointType.HallMain_SeasonPass, RedPointType.ComActionBar_Base);
        Add(RedPointType.SeasonPass_Quest, RedPointType.HallMain_SeasonPass, quests);
        Add(RedPointType.SeasonPass_CanReceive, RedPointType.HallMain_SeasonPass, SeasonPassManager.Instance);
        Add(RedPointType.OnLine_Reward, RedPointType.ComActionBar_Base, OnlineRewardManager.Instance);
        Add(RedPointType.Activity_FirstRecharge, RedPointType.ComActionBar_Base, shops);
        Add(RedPointType.HallMain_GrowthPack, RedPointType.ComActionBar_Base, GrowthPackManager.Instance);
    }

    private void Add(RedPointType type, RedPointType? parent = null, IRedPointChecker? checker = null)
    {
        RedPointNode node = new(type, checker ?? m_branches);
        // A type can stand in the tree only once; registering it again throws.
        m_dicRedPoint.Add(type, node);
        if (parent is { } above)
        {
            // A parent that is not registered yet throws here, which shows a wrong order as soon
            // as the tree is built.
            BindNode(node, m_dicRedPoint[above]);
        }
    }
}
