namespace Game;

/// <summary>How a controller takes a second buff of a kind.</summary>
public enum BuffEffectType
{
    /// <summary>Stands beside the first; their values add up.</summary>
    AttributeOnly = 0,

    /// <summary>The first may absorb it, see <see cref="BuffBase.Merge"/>.</summary>
    ExtraEffect = 1,

    /// <summary>Stands beside the first and is shown on its owner.</summary>
    Debuff = 2,
}
