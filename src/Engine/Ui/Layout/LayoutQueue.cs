namespace Engine;

/// <summary>Remembers what has to be laid out and does it once a frame, parents before children.</summary>
public sealed class LayoutQueue
{
    readonly List<Box> _marked = [];
    readonly HashSet<Box> _known = [];

    internal void Mark(Box box)
    {
        if (_known.Add(box))
        {
            _marked.Add(box);
        }
    }

    /// <summary>Lays out everything marked at once, for callers that read sizes on the next line.</summary>
    public void Run()
    {
        // Arranging marks again what it moved; a few rounds settle nested groups.
        for (var round = 0; round < 4 && _marked.Count > 0; round++)
        {
            var count = _marked.Count;
            for (var i = 0; i < count; i++)
            {
                var box = _marked[i];
                _known.Remove(box);
                if (!box.IsAlive() || !box.Object.IsActive)
                {
                    continue;
                }
                Arrange(box.Object);
                if (box.Object.Parent is { } parent)
                {
                    Arrange(parent);
                }
            }
            _marked.RemoveRange(0, count);
        }
        _marked.Clear();
        _known.Clear();
    }

    static void Arrange(SceneObject sceneObject)
    {
        foreach (var component in sceneObject.Components)
        {
            if (component is ILayout layout && component.IsRunning)
            {
                layout.Arrange();
            }
        }
    }
}
