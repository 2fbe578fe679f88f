using MessageStruct;

namespace Game;

// The saved line-ups. The active one decides what is in use; the marks of heroes, equipment, towers and statues follow it.
public sealed partial class UserData
{
    public const int LoadoutPlaces = 5;

    public List<LoadoutSlotView>? LoadoutSlots { get; set; }

    /// <summary>The id of the line-up in use.</summary>
    public int ActiveLoadoutSlot { get; set; }

    public void SetLoadoutSlots(List<LoadoutSlotView>? slots, int activeSlot)
    {
        LoadoutSlots = slots ?? [];
        SetActiveLoadoutSlot(activeSlot);
    }

    public void SetActiveLoadoutSlot(int slotId)
    {
        ActiveLoadoutSlot = slotId;
        for (var i = 0; i < LoadoutSlots?.Count; i++)
        {
            LoadoutSlots[i] = LoadoutSlots[i] with { is_active = LoadoutSlots[i].slot_id == slotId };
        }
        if (TryGetActiveLoadoutSlot(out var slot))
        {
            MarkInUse(slot);
        }
    }

    /// <summary>Replaces the slot with the same id, or adds it. A slot that says itself that it is active becomes so too.</summary>
    public void UpsertLoadoutSlot(LoadoutSlotView slot, bool setActive)
    {
        LoadoutSlots ??= [];
        slot.is_active |= setActive;
        var index = LoadoutSlots.FindIndex(known => known.slot_id == slot.slot_id);
        if (index < 0)
        {
            LoadoutSlots.Add(slot);
        }
        else
        {
            LoadoutSlots[index] = slot;
        }
        if (slot.is_active)
        {
            SetActiveLoadoutSlot(slot.slot_id);
        }
    }

    /// <summary>Whether a statue stands in any line-up or has cost levels. Nothing that works on many at once takes such a one.</summary>
    public bool IsCherished(Statue statue) => statue.level > 0 || GetLoadoutInUse().statue_id == statue.id
        || LoadoutSlots?.Exists(slot => slot.statue_id == statue.id) == true;

    /// <summary>Marks a hero in use and enters him into the active line-up, quietly.</summary>
    public void ChooseHero(int heroId)
    {
        SetActiveHeroNoEvent(heroId);
        if (TryGetActiveLoadoutSlot(out var slot))
        {
            UpsertLoadoutSlot(slot with { hero_id = heroId }, setActive: true);
        }
    }

    public bool TryGetLoadoutSlot(int slotId, out LoadoutSlotView slot)
    {
        var index = LoadoutSlots?.FindIndex(known => known.slot_id == slotId) ?? -1;
        slot = index < 0 ? default : LoadoutSlots![index];
        return index >= 0;
    }

    public bool TryGetActiveLoadoutSlot(out LoadoutSlotView slot) => TryGetLoadoutSlot(ActiveLoadoutSlot, out slot);

    /// <summary>The active line-up, with lists of its own. For a player who has saved none it follows from the marks.</summary>
    public LoadoutSlotView GetLoadoutInUse()
    {
        if (TryGetActiveLoadoutSlot(out var slot))
        {
            return slot with
            {
                hero_id = HeroToFight,
                equip_ids = Padded(slot.equip_ids),
                tower_tids = Padded(slot.tower_tids),
            };
        }
        slot = new LoadoutSlotView
        {
            slot_id = Math.Max(1, ActiveLoadoutSlot),
            hero_id = HeroToFight,
            equip_ids = Padded(null),
            tower_tids = Padded(null),
            statue_id = Statue?.Find(statue => statue.pos == 1).id ?? 0,
        };
        foreach (var piece in Equip?.Where(piece => piece.in_use == 1) ?? [])
        {
            var place = ItemKind.EquipmentSlot(piece.tid);
            if (place < 0)
            {
                ZyLog.LogError(LogModule.Sys, $"item id:{piece.tid}");
                continue;
            }
            slot.equip_ids[place] = piece.id;
        }
        foreach (var tower in Tower?.Where(tower => tower.pos is > 0 and <= LoadoutPlaces) ?? [])
        {
            slot.tower_tids[tower.pos - 1] = tower.tid;
        }
        return slot;
    }

    private static List<int> Padded(List<int>? ids) =>
        [.. (ids ?? []).Concat(Enumerable.Repeat(0, LoadoutPlaces)).Take(LoadoutPlaces)];

    private void MarkInUse(in LoadoutSlotView slot)
    {
        SetActiveHeroNoEvent(slot.hero_id);
        for (var i = 0; i < Equip?.Count; i++)
        {
            Equip[i] = Equip[i] with { in_use = slot.equip_ids?.Contains(Equip[i].id) == true ? 1 : 0 };
        }
        for (var i = 0; i < Tower?.Count; i++)
        {
            Tower[i] = Tower[i] with { pos = (slot.tower_tids?.IndexOf(Tower[i].tid) ?? -1) + 1 };
        }
        for (var i = 0; i < Statue?.Count; i++)
        {
            Statue[i] = Statue[i] with { pos = Statue[i].id == slot.statue_id ? 1 : 0 };
        }
    }
}
