using System.Numerics;
using Game;

namespace ContentBuilder;

/// <summary>A painted background: SVG and pictures of the book, in the order they cover each other.</summary>
public sealed class ArtScene(Place where, AssetBundleName label, string name, Vector2 size)
{
    /// <summary>The canvas of the interface.</summary>
    public static readonly Vector2 UsualSize = new(720, 1440);

    public abstract record Step;

    public sealed record Paint(string Svg) : Step;

    /// <summary>A picture with the middle and the side of its 128 box.</summary>
    public sealed record Put(Place Where, string Sprite, Vector2 At, float Size, bool Flipped, float Alpha, bool HasShadow) : Step;

    private readonly List<Step> _steps = [];

    public Place Where { get; } = where;

    public AssetBundleName Label { get; } = label;

    public string Name { get; } = name;

    public Vector2 Size { get; } = size;

    public IReadOnlyList<Step> Steps => _steps;

    public void Add(Step step) => _steps.Add(step);

    /// <summary>Lines that follow one another are one drawing, so that its later lines can use gradients of the earlier ones.</summary>
    public void AddSvg(string line)
    {
        if (_steps is [.., Paint last])
        {
            _steps[^1] = new Paint($"{last.Svg}\n{line}");
        }
        else
        {
            _steps.Add(new Paint(line));
        }
    }
}
