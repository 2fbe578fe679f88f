using System.Reflection;
using Engine;
using Game;

namespace Playthrough.Tests;

/// <summary>Compares the badges that can be seen with what there really is to do.</summary>
internal static class Badges
{
    private static readonly FieldInfo _type = Field("m_redpointType");
    private static readonly FieldInfo _extra = Field("m_extra");

    /// <summary>One line for each badge that is shown without a reason, or missing.</summary>
    public static string[] FindLies(World world) =>
    [
        .. from badge in world.FindAll<UiRedPoint>()
           where badge.Object.Parent is { IsActive: true }
           let type = (RedPointType)_type.GetValue(badge)!
           where type != RedPointType.Root
           let extra = (object[]?)_extra.GetValue(badge)
           let isTrue = RedPointManager.Instance.GetRedPointCount(type, extra) > 0
           where badge.Object.ActiveSelf != isTrue
           select $"{(isTrue ? "missing" : "without reason")}: {type} {string.Join(' ', extra ?? [])} on {badge.Object.Path}",
    ];

    private static FieldInfo Field(string name) => typeof(UiRedPoint).GetField(name, BindingFlags.Instance | BindingFlags.NonPublic)!;
}
