/*
 * Joins the families' tables into one lookup from a row's id to its maker, which BuffManager.Make
 * asks.
 */
namespace Game;

/// <summary>The kinds of all rows, from the tables of their families.</summary>
public static class BuffKinds
{
    private static readonly BuffFamily[] m_families =
    [
        StatKinds.Table,
        ShotKinds.Table,
        MonsterKinds.Table,
        CurseKinds.Table,
        ProductionKinds.Table,
        HeroKinds.Table,
        ElementKinds.Table,
        PickKinds.Table,
        WaveKinds.Table,
        NeighbourKinds.Table,
        BuildKinds.Table,
        StatusKinds.Table,
        DamageKinds.Table,
        KillKinds.Table,
        PillKinds.Table,
    ];

    /// <summary>
    /// Must stand below m_families, since static fields are set in textual order. An id that two
    /// families share throws here.
    /// </summary>
    private static readonly Dictionary<int, BuffMaker> m_makers = new(m_families.SelectMany(static family => family.Makers));

    public static bool Has(int csvBuffId) => m_makers.ContainsKey(csvBuffId);

    public static BuffMaker? Find(int csvBuffId) => m_makers.GetValueOrDefault(csvBuffId);
}
