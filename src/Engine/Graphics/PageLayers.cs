namespace Engine;

/// <summary>Gives each page its layer in the renderer's texture array, lowest free number first.</summary>
internal static class PageLayers
{
    private static readonly List<bool> Taken = [];

    public static int Take()
    {
        lock (Taken)
        {
            var layer = Taken.IndexOf(false);
            if (layer < 0)
            {
                layer = Taken.Count;
                Taken.Add(true);
            }
            Taken[layer] = true;
            return layer;
        }
    }

    public static void GiveBack(int layer)
    {
        lock (Taken)
        {
            Taken[layer] = false;
        }
    }
}
