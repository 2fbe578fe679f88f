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
    static readonly int[] FirstWalls = [467, 743, 1151];

    readonly float[][] _lines = [.. Ways.Select(way => new float[way])];
    readonly float[] _gains = [.. Ways.Select(way => MathF.Pow(10, -3 * way / (Reverberation * Rate)))];
    readonly float[] _dull = new float[Ways.Length];
    readonly float[] _arriving = new float[Ways.Length];
    int _time;

    /// <summary>A loop is played into the room once before, so that its end still sounds at its beginning.</summary>
    public void Answer(float[][] input, float[][] output, bool loops)
    {
        var length = input[0].Length;
        for (var i = loops ? -(int)Math.Min(length, 2 * Reverberation * Rate) : 0; i < length; i++)
        {
            Step(input, output, (i + length) % length, heard: i >= 0, loops);
        }
    }

    void Step(float[][] input, float[][] output, int at, bool heard, bool loops)
    {
        var sum = 0f;
        for (var i = 0; i < Ways.Length; i++)
        {
            var arrived = _lines[i][_time % Ways[i]];
            _dull[i] += 0.5f * (arrived - _dull[i]);
            _arriving[i] = _dull[i] * _gains[i];
            sum += _arriving[i];
        }
        var length = input[0].Length;
        for (var i = 0; i < Ways.Length; i++)
        {
            var row = input[i % input.Length];
            // The first walls are hit one after another.
            var before = at - FirstWalls[i % FirstWalls.Length];
            var entering = before >= 0 ? row[before] : loops ? row[(before % length + length) % length] : 0;
            _lines[i][_time % Ways[i]] = entering + _arriving[i] - sum * 2 / Ways.Length;
        }
        _time++;
        if (heard)
        {
            for (var i = 0; i < Ways.Length; i++)
            {
                output[i % output.Length][at] += (i / 2 % 2 == 0 ? 0.5f : -0.5f) * _arriving[i];
            }
        }
    }
}
