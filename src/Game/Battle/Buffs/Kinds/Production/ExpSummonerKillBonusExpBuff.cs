/*
 * Normalizes its percent once, when built, and gives that number to whoever asks through
 * IExpSummonerKillBonusExpModifier, who must apply it to the experience.
 */
namespace Game;

/// <summary>What a lamp lures brings more experience, in percent.</summary>
public sealed class ExpSummonerKillBonusExpBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IExpSummonerKillBonusExpModifier
{
    private readonly float _bonusPercent = NormalizePercent(ValueAt(floats, 0));

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyKillBonusExpPercent() => _bonusPercent;
}
