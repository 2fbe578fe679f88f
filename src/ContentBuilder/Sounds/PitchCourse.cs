namespace ContentBuilder;

/// <summary>The frequency of a tone over time: its glide, its steps, its bend and its vibrato.</summary>
internal readonly struct PitchCourse(Tone tone)
{
    private static readonly float[] Ordinary = [440];

    private readonly IReadOnlyList<float> _points = tone.Frequency ?? Ordinary;

    public bool IsSteady => _points.Count == 1 && tone is { Steps.Count: 1, VibratoDepth: 0, Bend: 0 };

    public float At(float time)
    {
        var frequency = _points[0];
        if (_points.Count > 1)
        {
            var part = Math.Min(1, time / (tone.Attack + tone.Hold + tone.Decay));
            // Between two pitches it falls fast at first, as struck things do. A longer course is a melody of its own.
            var at = _points.Count == 2 ? MathF.Sqrt(part) : part * (_points.Count - 1);
            var from = Math.Min((int)at, _points.Count - 2);
            frequency = _points[from] * MathF.Pow(_points[from + 1] / _points[from], at - from);
        }
        var semitones = tone.Steps[Math.Min(tone.Steps.Count - 1, (int)(time / tone.StepLength))];
        if (tone.Bend != 0)
        {
            semitones += tone.Bend * MathF.Exp(-4 * time / tone.BendLength);
        }
        if (semitones != 0)
        {
            frequency *= MathF.Pow(2, semitones / 12);
        }
        if (tone.VibratoDepth != 0)
        {
            // A player settles on a note before it begins to sing.
            var depth = tone.Wave == Wave.Blown ? Math.Clamp((time - 0.12f) / 0.25f, 0, 1) : 1;
            frequency *= 1 + tone.VibratoDepth * depth * MathF.Sin(time * tone.VibratoRate * MathF.Tau);
        }
        return frequency;
    }
}
