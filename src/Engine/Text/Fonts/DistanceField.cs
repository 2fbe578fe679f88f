using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Engine;

/// <summary>Turns an outline into distances: each pixel says how far its middle is from the glyph's edge.</summary>
internal sealed class DistanceField
{
    /// <summary>Further out, every distance counts as the same.</summary>
    private const int Reach = GlyphCell.Margin + 1;

    private const float Far = 1000;

    // The first screen needs hundreds of glyphs at once, long before the runtime would get round to these methods by itself.
    private const MethodImplOptions FastFromTheStart = MethodImplOptions.AggressiveOptimization;

    private readonly OutlineCoverage _coverage = new();

    // All grids have the same size. The rows that are searched sideways have a rim on both sides.
    private int _size;
    private float[] _covered = [];
    private float[] _coveredTurned = [];
    private float[] _squares = [];
    private float[] _squaresTurned = [];
    private float[] _nearest = [];

    /// <summary>Writes every fourth byte of a page, beginning at the given one.</summary>
    public void Draw(SKPath outline, int left, int top, int width, int height, byte[] page, int offset)
    {
        Reserve(Math.Max(width, height));
        // Vectors reach over the edge of the cell, so what lies there has to be empty.
        _coverage.Draw(outline, new Vector2(left, top), WholeVectors(height), _size, _covered);
        Turn(WholeVectors(width), WholeVectors(height));
        Measure(_covered, width, height, _squares);
        Measure(_coveredTurned, height, width, _squaresTurned);
        Write(width, height, page, offset);
    }

    [MethodImpl(FastFromTheStart)]
    private void Write(int width, int height, byte[] page, int offset)
    {
        for (var y = 0; y < height; y++)
        {
            var to = offset + y * Texture.PageSize * 4;
            for (var x = 0; x < width; x++, to += 4)
            {
                var covered = _covered[y * _size + x];
                var distance = MathF.Sqrt(Math.Min(_squares[y * _size + x], _squaresTurned[x * _size + y]));
                if (covered is > 0 and < 1)
                {
                    // Also right where two edges are so close together that no pixel between them is empty.
                    distance = Math.Min(distance, Math.Abs(covered - 0.5f));
                }
                var value = GlyphCell.Edge + (covered < 0.5f ? -distance : distance) * GlyphCell.ValuePerPixel;
                page[to] = (byte)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
            }
        }
    }

    private void Reserve(int size)
    {
        if (size <= _size)
        {
            return;
        }
        _size = WholeVectors(Math.Max(size, 64));
        _covered = new float[_size * _size];
        _coveredTurned = new float[_size * _size];
        _squares = new float[_size * _size];
        _squaresTurned = new float[_size * _size];
        _nearest = new float[_size * (_size + 2 * Reach)];
    }

    private static int WholeVectors(int count) => (count + Vector<float>.Count - 1) / Vector<float>.Count * Vector<float>.Count;

    [MethodImpl(FastFromTheStart)]
    private void Turn(int width, int height)
    {
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
            {
                _coveredTurned[x * _size + y] = _covered[y * _size + x];
            }
        }
    }

    /// <summary>
    /// Squared distances to where the edge crosses the columns of the grid. Edges that run along the columns are found when the
    /// grid is turned.
    /// </summary>
    [MethodImpl(FastFromTheStart)]
    private void Measure(float[] covered, int width, int height, float[] squares)
    {
        var stride = _size + 2 * Reach;
        _nearest.AsSpan(0, stride * height).Fill(Far);
        for (var x = 0; x < width; x += Vector<float>.Count)
        {
            FollowColumns(covered, x, height, stride);
        }
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x += Vector<float>.Count)
            {
                var smallest = new Vector<float>(Far * Far);
                for (var away = -Reach; away <= Reach; away++)
                {
                    var beside = new Vector<float>(_nearest, y * stride + Reach + x + away);
                    smallest = Vector.Min(smallest, beside * beside + new Vector<float>(away * away));
                }
                smallest.CopyTo(squares, y * _size + x);
            }
        }
    }

    /// <summary>Distances up and down to the nearest edge, for several columns at once.</summary>
    [MethodImpl(FastFromTheStart)]
    private void FollowColumns(float[] covered, int x, int height, int stride)
    {
        var half = new Vector<float>(0.5f);
        var distance = new Vector<float>(Far);
        var last = new Vector<float>(covered, x) - half;
        for (var y = 1; y < height; y++)
        {
            var here = new Vector<float>(covered, y * _size + x) - half;
            distance = Vector.Min(distance + Vector<float>.One, ToEdge(here, last));
            distance.CopyTo(_nearest, y * stride + Reach + x);
            last = here;
        }
        distance = new Vector<float>(Far);
        for (var y = height - 2; y >= 0; y--)
        {
            var here = new Vector<float>(covered, y * _size + x) - half;
            distance = Vector.Min(distance + Vector<float>.One, ToEdge(here, last));
            var at = y * stride + Reach + x;
            Vector.Min(distance, new Vector<float>(_nearest, at)).CopyTo(_nearest, at);
            last = here;
        }
    }

    /// <summary>
    /// From the middle of a pixel to the edge between it and its neighbour, if there is one. Both coverages, less one half, say
    /// together how far the glyph reaches into the two.
    /// </summary>
    private static Vector<float> ToEdge(Vector<float> here, Vector<float> neighbour)
    {
        var filled = here + neighbour;
        var away = new Vector<float>(0.5f) + Vector.ConditionalSelect(Vector.GreaterThan(here, Vector<float>.Zero), filled, -filled);
        var hasEdge = Vector.LessThan(here * neighbour, Vector<float>.Zero);
        return Vector.ConditionalSelect(hasEdge, Vector.Max(away, Vector<float>.Zero), new Vector<float>(Far));
    }
}
