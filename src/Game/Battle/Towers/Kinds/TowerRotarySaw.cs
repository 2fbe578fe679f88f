namespace Game;

/// <summary>A boost lets it aim far away, where its wheel crosses more of them on its way.</summary>
public sealed class TowerRotarySaw : ShootingTower
{
    private const int FarthestTargetBuffId = 10314;

    protected override void GetTargetsFromBuffer(ReadOnlySpan<Collider> buffer, int maxCount, List<MonsterBase> targets)
    {
        if (GetBuffController().FindBuff<BuffBase>(static buff => (int)buff.CsvID == FarthestTargetBuffId) != null)
        {
            TargetSelector.SelectFarthest(buffer, Object.WorldPosition, maxCount, targets);
        }
        else
        {
            base.GetTargetsFromBuffer(buffer, maxCount, targets);
        }
    }
}
