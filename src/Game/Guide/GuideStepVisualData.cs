using System.Numerics;

namespace Game;

/// <summary>What the player sees of a step: where to tap, and what the guide says.</summary>
public sealed record GuideStepVisualData(
    GuideMode GuideMode,
    GuideMaskType MaskType,
    string PageTarget,
    string TargetField,
    string NodePath,
    Vector2 MaskOffset,
    Vector2 MaskSize,
    Vector2 FingerPos,
    string DialogText,
    Vector2 TipTextPos)
{
    public GuideStepVisualData(CsvGuideStep row)
        : this((GuideMode)row.GuideMode, (GuideMaskType)row.MaskType, row.PageTarget, row.TargetField, row.NodePath,
            row.MaskOffset, row.MaskSize, row.FingerPos, row.DialogText_L, row.TipTextPos)
    {
    }
}
