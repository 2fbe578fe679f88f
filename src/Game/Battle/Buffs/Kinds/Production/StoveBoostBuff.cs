namespace Game;

/// <summary>Puts another boost into force, which works for all stoves.</summary>
public abstract class StoveBoostBuff(string explain, BuffTargetType targetType, float[] floats, int boost) : BuffBase(explain, targetType, floats)
{
    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public override void OnApply()
    {
        base.OnApply();
        GameManager.Instance.PutIntoForce(BuffManager.CsvIdToBuff(boost));
    }
}
