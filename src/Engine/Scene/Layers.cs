namespace Engine;

/// <summary>Collision layers by name. A mask has one bit for each.</summary>
public static class Layers
{
    /// <summary>A mask has no more bits.</summary>
    public const int Most = 32;

    private static readonly List<string> Names = ["Default"];

    public static int Of(string name)
    {
        lock (Names)
        {
            var index = Names.IndexOf(name);
            if (index < 0)
            {
                index = Names.Count < Most ? Names.Count : throw new InvalidOperationException($"More than {Most} collision layers.");
                Names.Add(name);
            }
            return index;
        }
    }

    public static int Mask(params ReadOnlySpan<string> names)
    {
        var mask = 0;
        foreach (var name in names)
        {
            mask |= 1 << Of(name);
        }
        return mask;
    }
}
