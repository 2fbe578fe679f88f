namespace Engine;

/// <summary>One changing number of a clip: softly from key to key over the clip's length, which counts as 1.</summary>
public sealed class ClipTrack
{
    // Each from one key to the next.
    private readonly Piece[] _pieces;

    public ClipTrack(ReadOnlySpan<(float At, float Value)> keys)
    {
        _pieces = new Piece[Math.Max(1, keys.Length - 1)];
        _pieces[0] = new Piece(keys[0].At, 0, keys[0].Value, 0);
        for (var i = 1; i < keys.Length; i++)
        {
            var (from, to) = (keys[i - 1], keys[i]);
            _pieces[i - 1] = new Piece(from.At, 1 / (to.At - from.At), from.Value, to.Value - from.Value);
        }
    }

    private readonly record struct Piece(float Begin, float PerLength, float Value, float Change);

    public float At(float time)
    {
        // Counted without a jump: a thousand figures are each at another moment, and the processor would guess wrong again and again.
        var number = 0;
        for (var i = 1; i < _pieces.Length; i++)
        {
            number += time > _pieces[i].Begin ? 1 : 0;
        }
        ref readonly var piece = ref _pieces[number];
        var part = float.ClampNative((time - piece.Begin) * piece.PerLength, 0, 1);
        return piece.Value + piece.Change * part * part * (3 - 2 * part);
    }
}
