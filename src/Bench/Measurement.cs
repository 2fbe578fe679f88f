namespace Bench;

/// <summary>
/// One measured value with the limit it must keep: three times what a quiet machine needs, or a ratio, so that nothing becomes ten times as
/// slow unseen.
/// </summary>
internal readonly record struct Measurement(string Name, double Value, double Limit, string Unit)
{
    public bool IsKept => Value <= Limit;

    public override string ToString() => $"{Name,-44} {Value,10:0.###} {Unit,-6} limit {Limit,8:0.###}{(IsKept ? "" : "   MISSED")}";
}
