namespace Engine;

/// <summary>Leads one value from where it is at the start to an end value.</summary>
internal sealed class ValueTween<T>(object? target, Func<T> read, Action<T> write, T to, float seconds, Func<T, T, float, T> mix)
    : Tween(Ease.OutQuad, target)
{
    private T _from = default!;
    private T _to = default!;

    /// <summary>Computes the end value from the start value and the given one, for changes relative to the start.</summary>
    public Func<T, T, T>? Aim { get; init; }

    internal override double Duration { get; } = Math.Max(0, seconds);

    private protected override void Start()
    {
        _from = read();
        _to = Aim is null ? to : Aim(_from, to);
    }

    private protected override void Place(double part) => write(mix(_from, _to, Eased(part)));

    private protected override void GoTo(bool end) => Place(end ? 1 : 0);
}
