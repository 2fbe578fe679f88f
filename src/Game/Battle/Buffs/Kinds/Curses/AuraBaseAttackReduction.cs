using System.Numerics;

namespace Game;

/// <summary>
/// Takes attack from the towers and the hero around its tower. Its values are the reach in cells beyond the tower itself, and the
/// percent that it takes.
/// </summary>
public sealed class AuraBaseAttackReduction : BuffBase, ITowerBuildComplete, ITowerDestroyComplete
{
    private const float checkInterval = 0.05f;

    // All who are within reach share it.
    private readonly AttackBoostBuff debuff;
    private Vector2 _position;
    private int _towerId = -1;
    private float _time;

    public AuraBaseAttackReduction(string explain, BuffTargetType targetType, float[] floats) : base(explain, targetType, floats)
    {
        Radius = floats[0] + 1;
        debuff = new AttackBoostBuff("降低攻击力{0}%", BuffTargetType.RoleAndTower, [-floats[1]]);
        debuff.SetSourceBuffID(RuntimeID);
        debuff.SetSourceGroup(ModifierSourceGroup.Debuff);
    }

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public float Radius { get; }

    public override void SetOwnerTransform(SceneObject? transform)
    {
        base.SetOwnerTransform(transform);
        if (transform?.Get<TowerBase>() is { } tower)
        {
            _position = transform.WorldPosition;
            _towerId = tower.m_towerIndex;
            TowersInReach().ForEach(near => Apply(near.m_unit, isNear: true));
        }
    }

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        _time -= deltaTime;
        if (_time <= 0 && _towerId > 0)
        {
            _time = checkInterval;
            var hero = RoleManager.Instance;
            Apply(hero.m_unit, Vector2.Distance(hero.GetRolePosition(UnitType.Tower), _position) <= Radius);
        }
    }

    public void OnBuild(int towerID, Vector2 worldPos, int towerIndex)
    {
        if (_towerId > 0 && TowerManager.Instance.GetTowerByIndex(towerIndex) is { } built)
        {
            Apply(built.m_unit, Vector2.Distance(built.Object.WorldPosition, _position) <= Radius);
        }
    }

    public void OnDestroy(int towerID, Vector2 worldPos, int towerIndex, int sourceId)
    {
        if (towerIndex == _towerId)
        {
            _towerId = -1;
            TowersInReach().ForEach(near => Apply(near.m_unit, isNear: false));
            Apply(RoleManager.Instance.m_unit, isNear: false);
        }
    }

    private List<TowerBase> TowersInReach() => TowerManager.Instance.GetTowerListWithinRange(_position, Radius);

    private void Apply(UnitAttributes? unit, bool isNear)
    {
        var has = unit?.GetBuffController().ContainsBuffReference(debuff) ?? isNear;
        if (isNear && !has)
        {
            unit!.AddBuff(debuff);
        }
        else if (!isNear && has)
        {
            unit!.RemoveBuff(debuff);
        }
    }
}
