namespace Game;

/// <summary>What the lines of a family's table say about a buff beside its kind.</summary>
public static class BuffFamilyWords
{
    /// <summary>The group its bonuses count in, unless the kind itself has chosen one.</summary>
    public static BuffBase In(this BuffBase buff, ModifierSourceGroup group, ModifierBucketKeyType bucket = ModifierBucketKeyType.None)
    {
        buff.SetSourceGroup(group, bucket);
        return buff;
    }

    /// <summary>The ranks of monsters that get it.</summary>
    public static BuffBase For(this BuffBase buff, EnemyType ranks)
    {
        buff.SetEnemyType(ranks);
        return buff;
    }
}
