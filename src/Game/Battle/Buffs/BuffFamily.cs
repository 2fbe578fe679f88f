namespace Game;

/// <summary>Makes a buff from its description and the values of its row, or those given in their place.</summary>
public delegate BuffBase BuffMaker(string text, BuffValues v);

/// <summary>The four values of a row.</summary>
public readonly record struct BuffValues(float V1, float V2, float V3, float V4)
{
    /// <summary>Missing ones are 0.</summary>
    public static BuffValues Of(float[] values)
    {
        return new(At(0), At(1), At(2), At(3));

        float At(int index) => index < values.Length ? values[index] : 0;
    }
}

/// <summary>Which kind of buff each row makes, for the kinds that lie together in one folder. Several ids may share a line.</summary>
public sealed class BuffFamily
{
    private readonly Dictionary<int, BuffMaker> m_makers = [];

    public BuffMaker this[params int[] ids]
    {
        set
        {
            foreach (var id in ids)
            {
                m_makers.Add(id, value);
            }
        }
    }

    public IReadOnlyDictionary<int, BuffMaker> Makers => m_makers;
}
