namespace Game;

/// <summary>Lends health bars to units.</summary>
public sealed class HpProgressManager : Manager<HpProgressManager>
{
    public HpProgress CreateHpPrefab() => new();
}
