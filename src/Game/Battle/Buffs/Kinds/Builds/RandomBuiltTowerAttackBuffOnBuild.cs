using System.Numerics;

namespace Game;

/// <summary>Each tower that is built counts as one more pick of the attack offer of some tower that the player has brought.</summary>
public sealed class RandomBuiltTowerAttackBuffOnBuild(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ITowerBuildComplete
{
    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnBuild(int towerID, Vector2 worldPos, int towerIndex)
    {
        TowerType[] types = [.. GameData.Instance.GetUseTowers().Where(static type =>
            CsvConfigManager.GetConfig<CsvTower>(TowerManager.GetTowerID(type, 1))?.HasAttackBuff == 1)];
        if (types.Length > 0
            && GameManager.Instance.FindOrPromoteTowerBuff(Chance.Rules.OneOf(types), (int)BuffCSVID.AddSomeTypeTowerAttack) is { } offer)
        {
            offer.OverrideSourceGroup(ModifierSourceGroup.InGameSelection);
            offer.OnSelect();
            EventManager.sendEvent(EventName.Game_Buff_Activate_Effect, offer);
        }
    }
}
