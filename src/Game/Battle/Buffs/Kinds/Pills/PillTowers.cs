namespace Game;

/// <summary>What all pill towers on the board say together about the shield that they give the hero.</summary>
internal static class PillTowers
{
    private static readonly List<TowerBase> s_towers = [];

    /// <summary>What is left of the hero's strongest pill shield; 0 when he has none.</summary>
    public static BigNumber StrongestShield
    {
        get
        {
            var strongest = BigNumber.Zero;
            // By number, since walking it would make an object each time.
            var shields = RoleManager.Peek?.m_unit?.Shields;
            for (var i = 0; i < shields?.Count; i++)
            {
                strongest = shields[i].IsActive && IsPillShield(shields[i]) ? BigNumber.Max(strongest, shields[i].CurrentAmount) : strongest;
            }
            return strongest;
        }
    }

    public static bool IsPillShield(UnitShield shield) => shield.SourceUnit?.GetBuffController().TowerType == TowerType.Pill;

    /// <summary>Their buffs that can do T. The same boost counts once, however many towers have it. The list holds until the next question.</summary>
    public static List<T> Collect<T>() where T : class
    {
        var found = Found<T>.Buffs;
        found.Clear();
        TowerManager.Instance.FindTowers(TowerType.Pill, s_towers);
        foreach (var tower in s_towers)
        {
            foreach (var buff in tower.GetBuffController().With<T>())
            {
                if (!HasSame(found, buff))
                {
                    found.Add(buff);
                }
            }
        }
        return found;
    }

    private static bool HasSame<T>(List<T> found, T buff) where T : class
    {
        foreach (var other in found)
        {
            if (((BuffBase)(object)other).IsSame((BuffBase)(object)buff))
            {
                return true;
            }
        }
        return false;
    }

    private static class Found<T>
    {
        public static readonly List<T> Buffs = [];
    }
}
