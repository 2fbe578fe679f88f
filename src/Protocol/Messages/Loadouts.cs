/*
 * Holds the messages that fetch, save and switch loadout slots. MessageCatalogue finds each struct
 * by the number ending its name, and field names are the JSON keys, so renaming either breaks the
 * exchange.
 */
using System.Text.Json.Serialization;

namespace MessageStruct;

/// <summary>Fetches all loadout slots.</summary>
public struct C_To_S_1040 : IRequest<S_To_C_1040>;

public struct S_To_C_1040
{
    public int ret;
    public int active_slot;
    public List<LoadoutSlotView>? slots;
}

/// <summary>Saves a loadout slot.</summary>
public struct C_To_S_1041 : IRequest<S_To_C_1041>
{
    public int slot_id;
    public string? name;
    public int hero_id;
    public List<int>? equip_ids;
    public int statue_id;
    public List<int>? tower_tids;

    /// <summary>Also makes the slot the active line-up.</summary>
    public bool apply_now;
}

public struct S_To_C_1041
{
    public int ret;
    public string? err;
    /// <summary>
    /// A null slot reads as an empty record, so a refusal shows in ret, not here.
    /// </summary>
    [JsonConverter(typeof(NullAsDefault<LoadoutSlotView>))]
    public LoadoutSlotView slot;
    public bool applied;
}

/// <summary>Makes another slot the active one.</summary>
public struct C_To_S_1042 : IRequest<S_To_C_1042>
{
    public int slot_id;
}

public struct S_To_C_1042
{
    public int ret;
    /// <summary>
    /// The JSON key is err here, whereas S_To_C_1003 uses info.
    /// </summary>
    public string? err;
    public int active_slot;
    [JsonConverter(typeof(NullAsDefault<LoadoutSlotView>))]
    public LoadoutSlotView slot;
}
