namespace Game;

/// <summary>The group that a buff's bonuses count in: its bucket, else its source, for some sources together with its kind.</summary>
public readonly record struct ModifierGroupKey(ModifierBucketKeyType Bucket, ModifierSourceGroup Source, Type? BuffType)
{
    public static ModifierGroupKey Of(BuffBase buff) => buff switch
    {
        { ModifierBucketKey: not ModifierBucketKeyType.None } => new(buff.ModifierBucketKey, default, null),
        { SourceGroup: ModifierSourceGroup.SpecialByBuffType } => new(default, buff.SourceGroup, buff.GetType()),
        _ => new(default, buff.SourceGroup, null),
    };

    public override string ToString() =>
        Bucket != default ? Bucket.ToString() : BuffType != null ? $"{Source}:{BuffType.Name}" : Source.ToString();
}
