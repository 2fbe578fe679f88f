namespace ContentBuilder;

/// <summary>
/// A small wooden room: the sound runs between eight walls, changes sides and loses its high tones on the way.
/// </summary>
sealed class Room
{
    const int Rate = AudioClip.Rate;

    /// <summary>Seconds until a thousandth is left.</summary>
    public const float Reverberation = 0.75f;

    // Without common factors, so that no pitch rings longer than others.
    static readonly int[] Ways = [1433, 1601, 1867, 2053, 2251, 2399, 2617, 2801];
    static readonly int[] FirstWalls = [467, 523, 743, 811, 1151, 1213, 467, 523];

    readonly float[][] _lines = [.. Ways.Select(way => new float[way])];
    readonly int[] _places = new int[Ways.Length];
    readonly float[] _gains = [.. Ways.Select(way => MathF.Pow(10, -3 * way / (Reverberation * Rate)))];
    readonly float[] _dull = new float[Ways.Length];

    /// <summary>A loop is played into the room once before, so that its end still sounds at its beginning.</summary>
    public void Answer(float[][] input, float[][] output, bool loops)
    {
        var length = input[0].Length;
        if (loops)
        {
            for (var i = length - (int)Math.Min(length, 2 * Reverberation * Rate); i < length; i++)
            {
                Step(input, output, i, heard: false, loops);
            }
        }
        for (var i = 0; i < length; i++)
        {
            Step(input, output, i, heard: true, loops);
        }
    }

    void Step(float[][] input, float[][] output, int at, bool heard, bool loops)
    {
        Span<float> arriving = stackalloc float[Ways.Length];
        var sum = 0f;
        for (var i = 0; i < arriving.Length; i++)
        {
            _dull[i] += 0.5f * (_lines[i][_places[i]] - _dull[i]);
            arriving[i] = _dull[i] * _gains[i];
            sum += arriving[i];
        }
        for (var i = 0; i < arriving.Length; i++)
        {
            // The first walls are hit one after another, and the two sides have walls of their own.
            var row = input[i & (input.Length - 1)];
            var before = at - FirstWalls[i];
            before += before < 0 && loops ? row.Length : 0;
            var line = _lines[i];
            ref var place = ref _places[i];
            line[place] = (before >= 0 ? row[before] : 0) + arriving[i] - sum * 2 / Ways.Length;
            place = place + 1 < line.Length ? place + 1 : 0;
            if (heard)
            {
                output[i & (output.Length - 1)][at] += (i & 2) == 0 ? 0.5f * arriving[i] : -0.5f * arriving[i];
            }
        }
    }
}
