namespace Engine;

/// <summary>Remembers what has to be laid out and does it once a frame.</summary>
public sealed class LayoutQueue
{
    private readonly List<Box> _marked = [];
    private readonly List<SceneObject> _tops = [];

    internal void Mark(Box box)
    {
        if (!box.IsMarked)
        {
            box.IsMarked = true;
            _marked.Add(box);
        }
    }

    /// <summary>Lays out everything that changed, for callers that read sizes on the next line.</summary>
    public void Run()
    {
        // What reacts to its new size may change others once more.
        for (var round = 0; round < 4 && _marked.Count > 0; round++)
        {
            _tops.Clear();
            foreach (var box in _marked)
            {
                box.IsMarked = false;
                if (!box.IsAlive() || !box.Object.IsActive)
                {
                    continue;
                }
                var top = TopOf(box.Object);
                // Most marks come from texts that stand alone, such as a number that counts.
                if ((top.Children.Count > 0 || HasLayout(top)) && !_tops.Contains(top))
                {
                    _tops.Add(top);
                }
            }
            _marked.Clear();
            for (var i = 0; i < _tops.Count; i++)
            {
                Rebuild(_tops[i]);
            }
        }
    }

    /// <summary>Lays out an object and everything below it at once.</summary>
    public void Rebuild(SceneObject top)
    {
        Fit(top, Axis.Across);
        Arrange(top, Axis.Across);
        Fit(top, Axis.Down);
        Arrange(top, Axis.Down);
    }

    // A layout's own size may depend on its children, so a change reaches up through all layouts that touch each other.
    private static SceneObject TopOf(SceneObject changed)
    {
        var top = changed;
        while (top.Parent is { } parent && HasLayout(parent))
        {
            top = parent;
        }
        return top;
    }

    private static bool HasLayout(SceneObject sceneObject)
    {
        var components = sceneObject.Components;
        for (var i = 0; i < components.Length; i++)
        {
            if (components[i] is ILayout or FitContent && components[i].IsRunning)
            {
                return true;
            }
        }
        return false;
    }

    // From the leaves upwards: whoever fits its children needs their sizes.
    private static void Fit(SceneObject at, Axis axis)
    {
        for (var i = 0; i < at.Children.Count; i++)
        {
            if (at.Children[i].ActiveSelf)
            {
                Fit(at.Children[i], axis);
            }
        }
        for (var i = 0; i < at.Components.Length; i++)
        {
            if (at.Components[i] is FitContent { IsRunning: true } fit)
            {
                fit.Fit(axis);
            }
        }
    }

    private static void Arrange(SceneObject at, Axis axis)
    {
        for (var i = 0; i < at.Components.Length; i++)
        {
            if (at.Components[i] is not ILayout layout || !at.Components[i].IsRunning)
            {
                continue;
            }
            if (axis == Axis.Across)
            {
                layout.SetLayoutHorizontal();
            }
            else
            {
                layout.SetLayoutVertical();
            }
        }
        for (var i = 0; i < at.Children.Count; i++)
        {
            if (at.Children[i].ActiveSelf)
            {
                Arrange(at.Children[i], axis);
            }
        }
    }
}
