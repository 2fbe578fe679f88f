using System.Numerics;

namespace Game;

/// <summary>Lets the elements of a list pop in one after another.</summary>
public static class UiSequentialPopupAnimator
{
    /// <summary>Hides the elements until they are played.</summary>
    public static void Prepare(IEnumerable<SceneObject?> targets, Vector2? scalePivot = null)
    {
        foreach (var target in targets)
        {
            if (target.IsAlive())
            {
                Shrink(target, scalePivot);
            }
        }
    }

    public static Sequence Play(IEnumerable<SceneObject?> targets, Vector2? scalePivot = null, float interval = 0.06f, float duration = 0.22f,
        float overshoot = 1.2f)
    {
        var sequence = World.Current.Tweens.Sequence();
        var played = 0;
        foreach (var target in targets)
        {
            if (target.IsAlive() && target.IsActive)
            {
                Shrink(target, scalePivot);
                sequence.Insert(played++ * interval, target.TweenScale(1, duration).With(Ease.OutBack, overshoot));
            }
        }
        return sequence;
    }

    /// <summary>Lets one element of a list pop in that is still being built.</summary>
    /// <param name="index">Its place among those that pop in.</param>
    public static void Appear(SceneObject target, int index, float interval = 0.03f)
    {
        Shrink(target, null);
        target.TweenScale(1, 0.22f).With(Ease.OutBack, 1.2f).After(index * interval);
    }

    public static void Stop(IEnumerable<SceneObject?> targets, bool resetScale = true)
    {
        foreach (var target in targets)
        {
            if (!target.IsAlive())
            {
                continue;
            }
            target.World.Tweens.Kill(target);
            if (resetScale)
            {
                target.Scale = Vector2.One;
            }
        }
    }

    /// <summary>Sets the point around which an element grows, without moving it.</summary>
    public static void ApplyScalePivot(SceneObject target, Vector2? scalePivot)
    {
        if (scalePivot is not { } pivot || target.Box is not { } box || Vector2.DistanceSquared(box.Pivot, pivot) < 1e-10f)
        {
            return;
        }
        box.Offset += (pivot - box.Pivot) * box.Size;
        box.Pivot = pivot;
    }

    private static void Shrink(SceneObject target, Vector2? scalePivot)
    {
        target.World.Tweens.Kill(target);
        ApplyScalePivot(target, scalePivot);
        target.Scale = Vector2.Zero;
    }
}
