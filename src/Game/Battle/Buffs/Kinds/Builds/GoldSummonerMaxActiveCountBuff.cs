/*
 * Adds its rounded value to the number of gold summoners that may be active, and has their queue
 * looked at again after a pick.
 */
namespace Game;

/// <summary>More hens are awake at once.</summary>
public sealed class GoldSummonerMaxActiveCountBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IGoldSummonerMaxActiveCountModifier, IGameSelectBuffComplete
{
    private readonly int _count = (int)MathF.Round(ValueAt(floats, 0));

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public int ModifyMaxActiveCount() => _count;

    public void OnGameSelectBuffComplete(BuffBase buff)
    {
        // The pick may be of another kind, which leaves the limit as it was.
        if (buff is GoldSummonerMaxActiveCountBuff)
        {
            TowerGoldSummoner.RefreshFrozenQueue();
        }
    }
}
