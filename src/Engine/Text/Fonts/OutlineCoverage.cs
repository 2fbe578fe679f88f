using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Finds out exactly how much of each pixel an outline covers. Distances need that: the usual rasterisers round to quarters of a
/// pixel, which shows as a ragged outline.
/// </summary>
internal sealed class OutlineCoverage
{
    /// <summary>Curves may stray this far from the straight pieces that replace them, in pixels.</summary>
    private const float Tolerance = 0.02f;

    private readonly SKPoint[] _points = new SKPoint[4];
    private float[] _changes = [];
    private int _stride;

    /// <summary>Fills rows of the given length with shares from 0 to 1. The pixel at the origin's upper left is the first.</summary>
    public void Draw(SKPath outline, Vector2 origin, int height, int stride, float[] covered)
    {
        _stride = stride;
        if (_changes.Length < height * stride + 1)
        {
            _changes = new float[height * stride + 1];
        }
        _changes.AsSpan(0, height * stride).Clear();
        using var pieces = outline.CreateRawIterator();
        var start = Vector2.Zero;
        var at = Vector2.Zero;
        while (pieces.Next(_points) is var verb && verb != SKPathVerb.Done)
        {
            switch (verb)
            {
                case SKPathVerb.Move:
                    AddLine(at, start);
                    at = start = Point(0) - origin;
                    break;
                case SKPathVerb.Line:
                    AddLine(at, Point(1) - origin);
                    at = Point(1) - origin;
                    break;
                case SKPathVerb.Quad:
                    AddCurve(at, Point(1) - origin, Point(2) - origin);
                    at = Point(2) - origin;
                    break;
                case SKPathVerb.Close:
                    AddLine(at, start);
                    at = start;
                    break;
                default:
                    throw new NotSupportedException("Only TrueType fonts can be drawn.");
            }
        }
        AddLine(at, start);
        AddUp(height, covered);
    }

    private Vector2 Point(int index) => new(_points[index].X, _points[index].Y);

    private void AddCurve(Vector2 from, Vector2 control, Vector2 to)
    {
        var bend = (from - 2 * control + to).Length() / 4;
        var pieces = (int)MathF.Ceiling(MathF.Sqrt(bend / Tolerance)) + 1;
        var last = from;
        for (var i = 1; i <= pieces; i++)
        {
            var share = (float)i / pieces;
            var next = Vector2.Lerp(Vector2.Lerp(from, control, share), Vector2.Lerp(control, to, share), share);
            AddLine(last, next);
            last = next;
        }
    }

    /// <summary>Cuts a line where it enters another row or column, so that each piece lies in one pixel.</summary>
    private void AddLine(Vector2 from, Vector2 to)
    {
        var way = to - from;
        if (way.Y == 0)
        {
            return;
        }
        var done = 0f;
        var at = from;
        while (done < 1)
        {
            var column = way.X < 0 ? MathF.Ceiling(at.X) - 1 : MathF.Floor(at.X);
            var row = way.Y < 0 ? MathF.Ceiling(at.Y) - 1 : MathF.Floor(at.Y);
            var untilColumn = way.X == 0 ? 1 : (column + (way.X < 0 ? 0 : 1) - from.X) / way.X;
            var untilRow = (row + (way.Y < 0 ? 0 : 1) - from.Y) / way.Y;
            // Rounding must not stop the way forward.
            done = Math.Max(MathF.BitIncrement(done), Math.Min(1, Math.Min(untilColumn, untilRow)));
            var next = from + way * done;
            AddPiece((int)column, (int)row, next.Y - at.Y, (at.X + next.X) / 2 - column);
            at = next;
        }
    }

    // Everything to the right of the piece lies inside, or outside again; of its own pixel only a part.
    private void AddPiece(int column, int row, float height, float middle)
    {
        var index = row * _stride + column;
        _changes[index] += height * (1 - middle);
        _changes[index + 1] += height * middle;
    }

    private void AddUp(int height, float[] covered)
    {
        for (var y = 0; y < height; y++)
        {
            var sum = 0f;
            for (var i = y * _stride; i < (y + 1) * _stride; i++)
            {
                sum += _changes[i];
                // Strokes of a glyph overlap: there the sum is larger than one.
                var share = Math.Min(Math.Abs(sum), 1);
                covered[i] = share < 0.002f ? 0 : share > 0.998f ? 1 : share;
            }
        }
    }
}
