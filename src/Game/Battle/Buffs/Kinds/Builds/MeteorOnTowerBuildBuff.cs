/*
 * Rolls once for each build it hears of and, on success, brings one card of the number in its
 * second value.
 */
using System.Numerics;

namespace Game;

/// <summary>Whoever builds may get a card: the chance in percent (20), and which.</summary>
public sealed class MeteorOnTowerBuildBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ITowerBuildComplete
{
    /// <summary>
    /// The 20 counts only if no first value is handed over.
    /// </summary>
    private readonly float _procChance = NormalizePercent(ValueAt(floats, 0, absent: 20));
    private readonly float _cardType = ValueAt(floats, 1);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnBuild(int towerID, Vector2 worldPos, int towerIndex)
    {
        if (RandomProc(_procChance))
        {
            BringCards((int)_cardType, 1);
        }
    }
}
