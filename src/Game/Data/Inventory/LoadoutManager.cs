/*
 * Sends the line-up requests and enters their replies. A successful reply goes into UserData first
 * and then, if the line-up is active, into InventoryManager, which shows it as worn. Saving runs
 * the other way: the request is put together from what InventoryManager holds as worn, so a change
 * must be entered there before SaveActiveLoadout is called. Callbacks run after the reply was
 * entered, and for refusals too.
 */
using MessageStruct;

namespace Game;

/// <summary>Fetches the saved line-ups, saves what the player wears into the active one, and switches between them.</summary>
public sealed class LoadoutManager
{
    public const int MaxLoadoutCount = 3;

    public static LoadoutManager Instance { get; } = new();

    public void RequestAllLoadouts(Action<S_To_C_1040>? callback) => SocketManager.Instance.SendMsg(
        static () => new C_To_S_1040(),
        reply =>
        {
            if (reply.ret != 1)
            {
                ZyLog.LogError(LogModule.Net, "[Loadout][1040][Failed] request all loadouts failed.");
            }
            else if (UserManager.Current is { } user)
            {
                // Stored before the next call, which is passed no slot and has to find the active
                // one in the profile.
                user.SetLoadoutSlots(reply.slots, reply.active_slot);
                InventoryManager.Instance.ApplyActiveLoadoutFromUserData(sendEvents: true);
            }
            callback?.Invoke(reply);
        });

    /// <param name="heroIdOverride">The hero to save in place of the one in use.</param>
    public void SaveActiveLoadout(int? heroIdOverride, Action<S_To_C_1041>? callback) => SocketManager.Instance.SendMsg(
        () => BuildSaveActiveLoadoutRequest(heroIdOverride),
        reply =>
        {
            if (reply.ret != 1)
            {
                ZyLog.LogError(LogModule.Net, $"[Loadout][1041][Failed] err={reply.err}");
            }
            else if (UserManager.Current is { } user)
            {
                // Either flag counts as active. With both false the slot is still stored, but what
                // the player wears stays as it is.
                var isActive = reply.applied || reply.slot.is_active;
                user.UpsertLoadoutSlot(reply.slot, isActive);
                if (isActive)
                {
                    InventoryManager.Instance.ApplyLoadoutSlot(reply.slot, sendEvents: true);
                }
            }
            callback?.Invoke(reply);
        });

    public void SwitchLoadout(int slotId, Action<S_To_C_1042>? callback)
    {
        // Slots count from 1, so 0 and 4 are both turned down here; nothing is sent and the
        // callback does not run.
        if (slotId is < 1 or > MaxLoadoutCount)
        {
            ZyLog.LogError(LogModule.Net, $"[Loadout][Switch][InvalidSlot] slotId={slotId} max={MaxLoadoutCount}");
            return;
        }
        SocketManager.Instance.SendMsg(
            () => new C_To_S_1042 { slot_id = slotId },
            reply =>
            {
                if (reply.ret != 1)
                {
                    ZyLog.LogError(LogModule.Net, $"[Loadout][1042][Failed] slotId={slotId} err={reply.err}");
                }
                else if (UserManager.Current is { } user)
                {
                    user.UpsertLoadoutSlot(reply.slot, setActive: true);
                    InventoryManager.Instance.ApplyLoadoutSlot(reply.slot, sendEvents: true);
                }
                callback?.Invoke(reply);
            });
    }

    /// <summary>
    /// Falls back to slot 1 when there is no user or no active slot is known yet, so a save always
    /// names a slot.
    /// </summary>
    public int GetActiveLoadoutSlotId() => UserManager.Current is { ActiveLoadoutSlot: > 0 } user ? user.ActiveLoadoutSlot : 1;

    /// <summary>
    /// Equipment is named by piece id but towers by item id, and a statue id of 0 means none is
    /// placed. Name and hero come from the line-up in use; without a user they become an empty name
    /// and hero 0, unless an override is given.
    /// </summary>
    private C_To_S_1041 BuildSaveActiveLoadoutRequest(int? heroIdOverride)
    {
        var inventory = InventoryManager.Instance;
        var inUse = UserManager.Current?.GetLoadoutInUse() ?? default;
        return new C_To_S_1041
        {
            slot_id = GetActiveLoadoutSlotId(),
            name = inUse.name ?? "",
            hero_id = heroIdOverride ?? inUse.hero_id,
            equip_ids = [.. inventory.GetEquipent().Select(piece => piece.msgItemID)],
            statue_id = inventory.GetEquipmentStatue().id,
            tower_tids = [.. inventory.GetUseTowers().Select(tower => tower.ItemID)],
            apply_now = true,
        };
    }
}
