using MessageStruct;

namespace Game;

// Statues: the player owns many and places one.
public sealed partial class InventoryManager
{
    private readonly List<Statue> m_statueList = [];

    /// <summary>All zero when none is placed.</summary>
    private Statue m_equipmentStatue;

    public static bool IsValidStatue(Statue statue) => statue.id != 0 || statue.tid != 0;

    public Statue GetEquipmentStatue() => m_equipmentStatue;

    public List<Statue> GetStatueList() => m_statueList;

    /// <summary>All zero when there is none.</summary>
    public Statue GetStatueByMsgId(int msgId) => m_statueList.Find(statue => statue.id == msgId);

    /// <param name="cat">One of <see cref="StatueChange"/>.</param>
    /// <param name="rarity">Up to which to sell.</param>
    /// <param name="is_changed">Whether another statue makes room, or whether the rolled skills are taken.</param>
    /// <param name="callback">Gets the reply after it was entered, a refusal too.</param>
    public void StatueControll(int cat, int statueId, int rarity, bool is_changed, Action<S_To_C_1035>? callback) =>
        SocketManager.Instance.SendMsg(
            () => new C_To_S_1035 { cat = cat, id = statueId, rarity = rarity, is_change = is_changed },
            reply =>
            {
                if (reply.ret == 1 && UserManager.Current is { } user)
                {
                    ApplyStatueControlResult(user, cat, statueId, rarity, reply.statue);
                }
                callback?.Invoke(reply);
                UiToast.ShowTrouble(reply.ret, reply.info);
            });

    /// <summary>Makes better statues, each from four. The new ones come with a push.</summary>
    /// <param name="callback">Gets exactly one answer; a refusal without a reason when the reply was lost.</param>
    /// <returns>Whether the request went out.</returns>
    public bool CraftStatues(List<MsgStatueCraft>? recipes, Action<S_To_C_1045>? callback)
    {
        if (recipes is not { Count: > 0 })
        {
            return false;
        }
        List<MsgStatueCraft> crafts = [.. recipes];
        return SocketManager.Instance.SendMsg(
            () => new C_To_S_1045 { crafts = crafts },
            reply =>
            {
                if (reply.ret == 1 && UserManager.Current is { Statue: { } statues } user)
                {
                    HashSet<int> used = [.. crafts.SelectMany(
                        craft => new[] { craft.main_msg_id, craft.statue1_msg_id, craft.statue2_msg_id, craft.statue3_msg_id })];
                    user.SetStatueList([.. statues.Where(statue => !used.Contains(statue.id))], sendEvent: true);
                }
                callback?.Invoke(reply);
            });
    }

    private static void ApplyStatueControlResult(UserData user, int cat, int statueId, int rarity, Statue statue)
    {
        List<Statue> statues = [.. user.Statue ?? []];
        switch (cat)
        {
            case StatueChange.StatueEquip or StatueChange.StatueCancelEquip:
                var placed = cat == StatueChange.StatueCancelEquip ? 0 : statue.id == 0 ? statueId : statue.id;
                UpsertStatue(statues, statue);
                user.SetStatueList(statues, sendEvent: false);
                user.UpsertLoadoutSlot(user.GetLoadoutInUse() with { statue_id = placed }, setActive: true);
                break;
            case StatueChange.StatueUpgrade or StatueChange.StatueUpgradeThree or StatueChange.StatueDirectReforge or StatueChange.StatueSuperiorReforge:
                UpsertStatue(statues, statue);
                break;
            case StatueChange.StatueSell:
                statues.RemoveAll(owned => owned.id == statueId);
                break;
            case StatueChange.StatueSellAll:
                statues.RemoveAll(owned => owned.rarity <= rarity && !user.IsCherished(owned));
                // A line-up that was never changed follows the one in use, and only the server knows which do.
                UserManager.ReadAnew();
                break;
            case StatueChange.StatueSelectReforge:
                var settled = IsValidStatue(statue) ? statue : statues.Find(owned => owned.id == statueId);
                UpsertStatue(statues, settled with { preview_skill = null });
                break;
            default:
                ZyLog.LogError(LogModule.Sys, $"statue controll cat error:{cat}");
                break;
        }
        user.SetStatueList(statues, sendEvent: true);
        if (cat is StatueChange.StatueEquip or StatueChange.StatueCancelEquip)
        {
            LoadoutManager.Instance.SaveActiveLoadout(null, null);
        }
    }

    private static void UpsertStatue(List<Statue> statues, Statue statue)
    {
        var index = statues.FindIndex(owned => owned.id == statue.id);
        if (index >= 0)
        {
            statues[index] = statue;
        }
        else if (IsValidStatue(statue))
        {
            statues.Add(statue);
        }
    }

    private void UpdateInventoryStatueInfo()
    {
        Rebuild();
        EventManager.sendEvent(EventName.Inventory_StatueList_change);
        RedPointManager.Instance.CheckRedPoint(RedPointType.Inventory_Statue);
    }

    private void ApplyLoadoutStatue(int statueId)
    {
        m_equipmentStatue = default;
        for (var i = 0; i < m_statueList.Count; i++)
        {
            var isPlaced = statueId != 0 && m_statueList[i].id == statueId;
            m_statueList[i] = m_statueList[i] with { pos = isPlaced ? 1 : 0 };
            m_equipmentStatue = isPlaced ? m_statueList[i] : m_equipmentStatue;
        }
    }
}
