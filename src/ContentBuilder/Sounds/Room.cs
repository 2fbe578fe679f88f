namespace ContentBuilder;

/// <summary>
/// A small wooden room: shelves and corners scatter the sound, then it runs between eight walls, changes sides and loses its high tones.
/// </summary>
internal sealed class Room
{
    private const int Rate = AudioClip.Rate;

    /// <summary>Seconds until a thousandth is left.</summary>
    public const float Reverberation = 0.75f;

    // Without common factors, so that no pitch rings longer than others.
    private static readonly int[] Ways = [601, 787, 1009, 1291, 1543, 1831, 2143, 2459];

    private readonly Scatter[][] _scatters = [[new(113), new(241), new(379)], [new(127), new(223), new(397)]];
    private readonly float[][] _lines = [.. Ways.Select(way => new float[way])];
    private readonly int[] _places = new int[Ways.Length];
    private readonly float[] _gains = [.. Ways.Select(way => MathF.Pow(10, -3 * way / (Reverberation * Rate)))];
    private readonly float[] _dull = new float[Ways.Length];

    /// <summary>A loop is played into the room once before, so that its end still sounds at its beginning.</summary>
    public void Answer(float[][] input, float[][] output, bool loops)
    {
        var length = input[0].Length;
        if (loops)
        {
            for (var i = length - (int)Math.Min(length, 2 * Reverberation * Rate); i < length; i++)
            {
                Step(input, output, i, heard: false);
            }
        }
        for (var i = 0; i < length; i++)
        {
            Step(input, output, i, heard: true);
        }
    }

    private void Step(float[][] input, float[][] output, int at, bool heard)
    {
        Span<float> arriving = stackalloc float[Ways.Length];
        var sum = 0f;
        for (var i = 0; i < arriving.Length; i++)
        {
            _dull[i] += 0.5f * (_lines[i][_places[i]] - _dull[i]);
            arriving[i] = _dull[i] * _gains[i];
            sum += arriving[i];
        }
        Span<float> entering = stackalloc float[input.Length];
        for (var channel = 0; channel < input.Length; channel++)
        {
            entering[channel] = input[channel][at];
            foreach (var scatter in _scatters[channel])
            {
                entering[channel] = scatter.Pass(entering[channel]);
            }
        }
        for (var i = 0; i < arriving.Length; i++)
        {
            var channel = i & (input.Length - 1);
            var line = _lines[i];
            ref var place = ref _places[i];
            line[place] = entering[channel] + arriving[i] - sum * 2 / Ways.Length;
            place = place + 1 < line.Length ? place + 1 : 0;
            if (heard)
            {
                output[channel][at] += (i & 2) == 0 ? 0.5f * arriving[i] : -0.5f * arriving[i];
            }
        }
    }

    /// <summary>Turns one knock into many without changing its colour.</summary>
    private sealed class Scatter(int length)
    {
        private const float Share = 0.62f;

        private readonly float[] _line = new float[length];
        private int _place;

        public float Pass(float sample)
        {
            var before = _line[_place];
            var kept = sample - Share * before;
            _line[_place] = kept;
            _place = _place + 1 < length ? _place + 1 : 0;
            return before + Share * kept;
        }
    }
}
