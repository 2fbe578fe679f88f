namespace Game;

/// <summary>All stoves bake more. It puts another boost into force.</summary>
public sealed class TowerStoveMaxProduceCountBuff(string explain, BuffTargetType targetType, float[] floats) : BuffBase(explain, targetType, floats)
{
    private const int StoveBoost = 10901;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public override void OnApply()
    {
        base.OnApply();
        GameManager.Instance.PutIntoForce(BuffManager.CsvIdToBuff(StoveBoost));
    }
}
