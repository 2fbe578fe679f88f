/*
 * Carries what one tutorial step needs as data: its target, the placing of mask, text and finger,
 * and the conditions that start it and lead on. Steps of one piece share a GroupId. Kinds are
 * plain ints, and the OneOf attribute on each names the enum that its number has to come from.
 */
using System.Numerics;

namespace Tables;

/// <summary>One step of a tutorial piece.</summary>
public sealed class CsvGuideStep : CsvDataBase
{
    [RowOf(typeof(CsvGuideGroup))]
    public int GroupId { get; set; }

    public int StepIndex { get; set; }

    [OneOf(typeof(GuideStepType))]
    public int StepType { get; set; }

    [OneOf(typeof(GuideMode))]
    public int GuideMode { get; set; }

    public string PageTarget { get; set; } = "";
    public string TargetField { get; set; } = "";
    public string NodePath { get; set; } = "";

    [OneOf(typeof(GuideMaskType))]
    public int MaskType { get; set; }

    public Vector2 MaskOffset { get; set; }
    public Vector2 MaskSize { get; set; }
    public string DialogText_L { get => Localized(field); set; } = "";
    public Vector2 TipTextPos { get; set; }
    public Vector2 FingerPos { get; set; }
    public bool AllowClickThrough { get; set; }
    public bool RequireClickTarget { get; set; }

    [OneOf(typeof(GuideStepStartConditionType))]
    public int StartConditionType { get; set; }

    /// <summary>
    /// Belongs to StartConditionType and is text whatever the type, so a number in it still needs
    /// parsing.
    /// </summary>
    public string StartConditionValue { get; set; } = "";

    [OneOf(typeof(GuideNextConditionType))]
    public int NextConditionType { get; set; }

    public string NextConditionValue { get; set; } = "";

    [OneOf(typeof(GuideFailAction))]
    public int FailAction { get; set; }
}
