namespace Game;

/// <summary>A stove bakes more, and all towers hit harder each time it has: how much more, and a value that is not used.</summary>
public sealed class StoveMaxProduceCountBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IStoveProduce
{
    private const int AttackAfterBaking = 10902;

    private readonly int m_produceCount = (int)ValueAt(floats, 0);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public int GetMaxExpProduceCount(int baseCount) => baseCount + m_produceCount;

    public void OnProduceCompleted() => GameManager.Instance.PutIntoForce(BuffManager.CsvIdToBuff(AttackAfterBaking));
}
