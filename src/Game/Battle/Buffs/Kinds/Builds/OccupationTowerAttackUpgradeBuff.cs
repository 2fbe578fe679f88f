namespace Game;

/// <summary>Towers of one size hit harder: the number of their cells, and the percent.</summary>
public sealed class OccupationTowerAttackUpgradeBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAttackModifier
{
    private readonly int _targetOccupation = (int)floats[0];
    private readonly float _atkModifier = NormalizePercent(floats[1]);
    private int _curOccupation;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    // The size stands in the words already.
    protected override float[] TextValues => m_extra[1..];

    public override void SetOwnerTransform(SceneObject? transform)
    {
        base.SetOwnerTransform(transform);
        if (transform.IsAlive())
        {
            var map = TileMapHelper.Instance;
            _curOccupation = map.GetTowerCells(map.GetTileGridStruct(transform.WorldPosition).TowerIndex).Length;
        }
    }

    public float ModifyAttack() => _curOccupation == _targetOccupation ? _atkModifier : 0;
}
