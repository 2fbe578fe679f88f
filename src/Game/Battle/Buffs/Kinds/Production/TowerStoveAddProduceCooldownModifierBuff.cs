namespace Game;

/// <summary>All stoves bake faster. It puts another boost into force.</summary>
public sealed class TowerStoveAddProduceCooldownModifierBuff(string explain, BuffTargetType targetType, float[] floats) : BuffBase(explain, targetType, floats)
{
    private const int StoveBoost = 10900;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public override void OnApply()
    {
        base.OnApply();
        GameManager.Instance.PutIntoForce(BuffManager.CsvIdToBuff(StoveBoost));
    }
}
