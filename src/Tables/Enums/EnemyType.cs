namespace Tables;

/// <summary>Ranks of monsters, as bits.</summary>
[Flags]
public enum EnemyType
{
    None = 0,
    Normal = 1,
    Elite = 2,
    Boss = 4,
}
