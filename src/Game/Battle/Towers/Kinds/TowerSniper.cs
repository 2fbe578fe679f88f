namespace Game;

/// <summary>Its shots may go through their targets. Luck decides once for all that it sends at a time.</summary>
public sealed class TowerSniper : ShootingTower
{
    private static readonly float[] s_piercing = [1];
    private static readonly float[] s_stopping = [0];

    protected override ReadOnlySpan<float> ShotValues => GetBuffController().GetProjectilePierceChance() ? s_piercing : s_stopping;
}
