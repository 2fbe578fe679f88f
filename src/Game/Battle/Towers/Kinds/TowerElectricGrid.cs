namespace Game;

/// <summary>Two in one line stretch a thread between them.</summary>
public sealed class TowerElectricGrid : TowerBase
{
    /// <summary>One of its threads begins or ceases to strike.</summary>
    public void SetGridEffect(BulletElectricGrid? line, bool intense)
    {
    }
}
