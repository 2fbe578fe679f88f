using System.Numerics;

namespace Game;

/// <summary>One step as its screen gets it: where to tap, what the guide says, and what leads on.</summary>
public sealed class GuideStepVisualData(CsvGuideStep row)
{
    /// <summary>What the step is for, as its table tells it.</summary>
    public readonly GuideStepType StepType = (GuideStepType)row.StepType;

    public readonly GuideMode GuideMode = (GuideMode)row.GuideMode;
    public readonly GuideMaskType MaskType = (GuideMaskType)row.MaskType;
    public readonly GuideNextConditionType NextConditionType = (GuideNextConditionType)row.NextConditionType;
    public readonly string NextConditionValue = row.NextConditionValue;
    public readonly GuideFailAction FailAction = (GuideFailAction)row.FailAction;
    public readonly string PageTarget = row.PageTarget;
    public readonly string TargetField = row.TargetField;
    public readonly string NodePath = row.NodePath;
    public readonly Vector2 MaskOffset = row.MaskOffset;

    /// <summary>Zero for the size of what the step points at.</summary>
    public readonly Vector2 MaskSize = row.MaskSize;

    public readonly Vector2 FingerPos = row.FingerPos;

    /// <summary>In the player's language.</summary>
    public readonly string DialogText = row.DialogText_L;

    public readonly Vector2 TipTextPos = row.TipTextPos;
    public readonly bool AllowClickThrough = row.AllowClickThrough;
    public readonly bool RequireClickTarget = row.RequireClickTarget;
}
