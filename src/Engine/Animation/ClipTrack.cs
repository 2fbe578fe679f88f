namespace Engine;

/// <summary>One changing number of a clip: softly from key to key over the clip's length, which counts as 1.</summary>
public sealed class ClipTrack((float At, float Value)[] keys)
{
    public float At(float time)
    {
        for (var i = 1; i < keys.Length; i++)
        {
            if (time <= keys[i].At)
            {
                var (from, to) = (keys[i - 1], keys[i]);
                var part = Math.Max(0, (time - from.At) / (to.At - from.At));
                return from.Value + (to.Value - from.Value) * part * part * (3 - 2 * part);
            }
        }
        return keys[^1].Value;
    }
}
