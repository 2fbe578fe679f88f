using System.Numerics;

namespace Game;

/// <summary>A grid whose short last row is aligned like the others instead of starting at their left edge.</summary>
public sealed class ZyGridLayoutGroup : GridLayout
{
    public override void SetLayoutVertical()
    {
        base.SetLayoutVertical();
        AdjustLastRowAlignment();
    }

    private void AdjustLastRowAlignment()
    {
        var perRow = CellsPerRow;
        var left = LaidOut.Count % perRow;
        if (perRow >= LaidOut.Count || left == 0)
        {
            return;
        }
        var gap = (perRow - left) * (Cell.X + Spacing.X);
        var shift = gap * ((int)Align % 3) / 2;
        for (var i = LaidOut.Count - left; i < LaidOut.Count; i++)
        {
            LaidOut[i].Offset += new Vector2(shift, 0);
        }
    }
}
