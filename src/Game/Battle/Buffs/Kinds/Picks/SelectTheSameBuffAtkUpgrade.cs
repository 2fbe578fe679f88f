/*
 * Counts repeated picks of boosts and turns the steps reached into an attack bonus for
 * ModifyAttack.
 */
namespace Game;

/// <summary>Picking a boost again makes the hero hit harder: at every which pick, the percent, and how often at most.</summary>
public sealed class SelectTheSameBuffAtkUpgrade(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAnyGameBuffActivated, IAttackModifier
{
    private const string NowTextKey = "5a7d2f0e-6c1b-4b8e-9d43-7e0c1a94b2f6";

    private readonly int _num = (int)floats[0];
    private readonly float _atkBoostPercent = NormalizePercent(ValueAt(floats, 1));
    private readonly int _buffMaxCount = (int)ValueAt(floats, 2);
    /// <summary>
    /// One counter for all boosts together, so steps from different boosts share the same limit.
    /// </summary>
    private int _curBuffCount;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnAnyGameBuffActivated(BuffBase buff)
    {
        var picks = buff.GetSelectCount();
        // With 3, the third and sixth pick of a boost count. With 1, counting starts at the second
        // pick, as a first one is no repeat. The test for zero must come before the remainder,
        // which would throw.
        if (picks != 1 && _num != 0 && picks % _num == 0 && _curBuffCount < _buffMaxCount)
        {
            _curBuffCount++;
        }
    }

    public float ModifyAttack() => _atkBoostPercent * _curBuffCount;

    public override string ToString() =>
        base.ToString() + LocalizedUtil.Instance.StringHelper(NowTextKey, $"{MathF.Round(ModifyAttack() * 100)}", $"{_curBuffCount}");
}
