using System.Numerics;

namespace Game;

/// <summary>New towers of its kind wait less before they make something for the first time, in seconds.</summary>
public sealed class CurrentCooldownModifierOnBuildBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ITowerBuildComplete
{
    private readonly float _currentCooldownModifier = floats[0];

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnBuild(int towerID, Vector2 worldPos, int towerIndex)
    {
        if (TowerManager.Instance.GetTowerTypeByIndex(towerIndex) == m_towerType)
        {
            EventManager.sendEvent(EventName.Tower_CurrentCDModifier, towerIndex, _currentCooldownModifier);
        }
    }
}
