namespace Game;

/// <summary>The badges as one tree. Whoever owns data has its leaf checked when they change; the branches above follow.</summary>
public sealed class RedPointManager
{
    private static RedPointManager? instance;

    private readonly Dictionary<RedPointType, RedPointNode> m_dicRedPoint = [];

    private RedPointManager() => RegisterNode();

    public static RedPointManager Instance => instance ??= new RedPointManager();

    public void Init() => EventManager.addEvent(EventName.System_Logout, ClearForLogout);

    /// <summary>Counts anew and tells the badges. With an extra, only badges that were given the same one show it.</summary>
    public int CheckRedPoint(RedPointType type, params object[]? extra)
    {
        if (!m_dicRedPoint.TryGetValue(type, out var node))
        {
            ZyLog.LogError(LogModule.Sys, $"红点树中没有{type}类型，检查失败");
            return 0;
        }
        var given = extra is { Length: > 0 } ? extra : null;
        var before = node.count;
        node.count = GetRedPointCount(type, given);
        EventManager.sendEvent(EventName.RedPoint_StateChanged, type, node.count > 0, node.count, given);
        if (node.m_parentNode is { } parent && (given != null || node.count != before))
        {
            CheckRedPoint(parent.m_type);
        }
        return node.count;
    }

    /// <summary>Only counts.</summary>
    public int GetRedPointCount(RedPointType type, object[]? extra)
    {
        if (m_dicRedPoint.TryGetValue(type, out var node))
        {
            return Math.Max(0, Count(node, extra));
        }
        ZyLog.LogError(LogModule.Sys, $"RedPoint type not found: {type}");
        return 0;
    }

    /// <summary>For a game that starts anew in the same process.</summary>
    internal static void Reset() => instance = null;

    private static int Count(RedPointNode node, object[]? extra) =>
        node.m_checker?.GetRedPointCount(node, extra) ?? node.m_children.Sum(child => Count(child, null));

    private void ClearForLogout()
    {
        foreach (var node in m_dicRedPoint.Values.Where(node => node.count != 0))
        {
            node.count = 0;
            EventManager.sendEvent(EventName.RedPoint_StateChanged, node.m_type, false, 0, (object[]?)null);
        }
    }

    /// <summary>A badge has its line here as soon as something counts it.</summary>
    private void RegisterNode()
    {
        var inventory = InventoryManager.Instance;
        Add(RedPointType.Root, null);
        Add(RedPointType.ComActionBar_Bag, RedPointType.Root);
        Add(RedPointType.ComActionBar_Base, RedPointType.Root);
        Add(RedPointType.HallMain_Warehouse, RedPointType.ComActionBar_Base, inventory);
        Add(RedPointType.Inventory_Item, RedPointType.ComActionBar_Bag);
        Add(RedPointType.Inventory_Item_NewOrRarityUp, RedPointType.Inventory_Item, inventory);
        Add(RedPointType.Inventory_Tower, RedPointType.ComActionBar_Bag);
        Add(RedPointType.Inventory_Tower_CanLevelUp, RedPointType.Inventory_Tower, inventory);
        Add(RedPointType.Inventory_Statue, RedPointType.ComActionBar_Bag);
        Add(RedPointType.Inventory_Statue_IsNew, RedPointType.Inventory_Statue, inventory);
        Add(RedPointType.Inventory_Currency, RedPointType.ComActionBar_Bag);
        Add(RedPointType.Inventory_Currency_New, RedPointType.Inventory_Currency, inventory);
    }

    private void Add(RedPointType type, RedPointType? parentType, IRedPointChecker? checker = null)
    {
        var parent = parentType is { } above ? m_dicRedPoint[above] : null;
        RedPointNode node = new(type, parent, checker);
        parent?.m_children.Add(node);
        m_dicRedPoint.Add(type, node);
    }
}
