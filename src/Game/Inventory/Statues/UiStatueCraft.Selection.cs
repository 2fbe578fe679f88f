using MessageStruct;

namespace Game;

// Which statues go together.
public sealed partial class UiStatueCraft
{
    /// <summary>Statues for one of the next rarity.</summary>
    private const int SetSize = 4;

    /// <summary>An id of 0 is an empty place, here and in the others.</summary>
    private Statue m_main;

    private readonly Statue[] m_subs = new Statue[SetSize - 1];

    public bool IsReady => m_main.id != 0 && FindEmptySubSlot() < 0;

    public bool IsSelected(int msgId) => msgId != 0 && (m_main.id == msgId || FindSubSlot(msgId) >= 0);

    public bool CanSelect(Statue statue) =>
        IsSelected(statue.id)
        || (CanGrow(statue) && (m_main.id == 0 || (FindEmptySubSlot() >= 0 && GetGroupKey(statue) == GetGroupKey(m_main))));

    public int FindEmptySubSlot() => FindSubSlot(0);

    public int FindSubSlot(int msgId) => Array.FindIndex(m_subs, statue => statue.id == msgId);

    /// <summary>A tap on a statue: picks it, or puts it back. The first one takes all others with it.</summary>
    public void SelectStatue(int msgId)
    {
        var statue = InventoryManager.Instance.GetStatueByMsgId(msgId);
        if (m_sending || !CanGrow(statue))
        {
            return;
        }
        if (m_main.id == 0)
        {
            m_main = statue;
        }
        else if (m_main.id == msgId)
        {
            ClearSelection();
        }
        else if (FindSubSlot(msgId) is var taken and >= 0)
        {
            m_subs[taken] = default;
        }
        else if (CanSelect(statue))
        {
            m_subs[FindEmptySubSlot()] = statue;
        }
        RefreshSlots();
        m_inventory?.SetCraftMode(this);
    }

    public void ClearSelection()
    {
        m_main = default;
        Array.Clear(m_subs);
        RefreshSlots();
    }

    /// <summary>After the player's statues have changed.</summary>
    public void ReconcileSelection()
    {
        var inventory = InventoryManager.Instance;
        m_main = inventory.GetStatueByMsgId(m_main.id);
        for (var i = 0; i < m_subs.Length; i++)
        {
            var statue = inventory.GetStatueByMsgId(m_subs[i].id);
            m_subs[i] = m_main.id != 0 && GetGroupKey(statue) == GetGroupKey(m_main) ? statue : default;
        }
        RefreshSlots();
    }

    public static bool HasCraftableGroup(List<Statue>? statues) =>
        statues?.Where(CanGrow).CountBy(GetGroupKey).Any(static group => group.Value >= SetSize) == true;

    /// <summary>As many sets as there are. Which statues of a kind are left over is up to luck.</summary>
    public static List<MsgStatueCraft> BuildBatchRecipes(List<Statue> snapshot, int maxRarity)
    {
        List<MsgStatueCraft> recipes = [];
        foreach (var group in snapshot.Where(statue => CanGrow(statue) && statue.rarity <= maxRarity).GroupBy(GetGroupKey))
        {
            var statues = group.ToArray();
            Chance.Rules.Shuffle(statues);
            recipes.AddRange(statues.Chunk(SetSize).Where(static set => set.Length == SetSize)
                .Select(static set => ToCraft(set[0], set[1], set[2], set[3])));
        }
        return recipes;
    }

    /// <summary>Equal for statues that go together.</summary>
    public static long GetGroupKey(Statue statue) => ((long)statue.tid << 32) | (uint)statue.rarity;

    /// <summary>The player may pick it, but is asked, and it never goes along with all others.</summary>
    private static bool IsCherished(Statue statue) => UserManager.Current?.IsCherished(statue) == true;

    private static List<Statue> SpareStatues() => InventoryManager.Instance.GetStatueList().FindAll(static statue => !IsCherished(statue));

    /// <summary>Nothing better can be made of the best.</summary>
    private static bool CanGrow(Statue statue) => statue.id != 0 && statue.rarity < UiCaptureDiscard.HighestRarity;

    private static MsgStatueCraft ToCraft(Statue main, Statue first, Statue second, Statue third) =>
        new() { main_msg_id = main.id, statue1_msg_id = first.id, statue2_msg_id = second.id, statue3_msg_id = third.id };
}
