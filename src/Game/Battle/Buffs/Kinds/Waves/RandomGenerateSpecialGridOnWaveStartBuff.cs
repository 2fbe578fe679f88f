/*
 * Rolls a whole number between two values, both included, when a wave starts, and asks the tile
 * map for that many special tiles.
 */
namespace Game;

/// <summary>Lucky cells appear when a wave starts: the fewest and the most.</summary>
public sealed class RandomGenerateSpecialGridOnWaveStartBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IWaveStartTrigger
{
    private readonly int _gridCountMin = (int)ValueAt(floats, 0);
    private readonly int _gridCountMax = (int)ValueAt(floats, 1);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    /// <summary>
    /// A most below the fewest counts as no span: 2 and 5 give 2 to 5, but 5 and 2 give 5.
    /// </summary>
    public void OnWaveStart(int currentWave, int maxWave, UnitAttributes? unit) =>
        TileMapHelper.Instance.GenerateRandomSpecialTiles(_gridCountMin + Chance.Rules.Below(Math.Max(_gridCountMax - _gridCountMin, 0) + 1));
}
