using System.Numerics;
using System.Reflection;

namespace Game;

/// <summary>
/// Finds what tables point at: a screen by its name, on it a member by its name, or an object by its path. What it finds may be hidden.
/// </summary>
public static class GuideUiLocator
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>A loaded screen, whether it is shown or not.</summary>
    public static UiBase? GetOpenedUi(string uiName) => UiManager.Instance.GetUi(uiName);

    public static SceneObject? FindTarget(string pageTarget, string targetField, string nodePath)
    {
        if (GetOpenedUi(pageTarget) is not { } ui)
        {
            Warn($"UI not opened. page={pageTarget} field={targetField} nodePath={nodePath}");
            return null;
        }
        if (targetField.Length > 0)
        {
            if ((FindByField(ui, targetField) ?? FindByMethod(ui, targetField)) is { } member)
            {
                return Tell(member, $"Found by field/method. page={pageTarget} field={targetField}");
            }
            Warn($"Field/method target not found. page={pageTarget} field={targetField} uiType={ui.GetType().Name}");
        }
        if (nodePath.Length == 0)
        {
            Warn($"No target config. page={pageTarget} field={targetField} nodePath={nodePath}");
            return null;
        }
        if (ui.FindGuideTarget(nodePath) is { } node)
        {
            return Tell(node, $"Found by nodePath. page={pageTarget} nodePath={nodePath}");
        }
        Warn($"NodePath target not found. page={pageTarget} nodePath={nodePath}");
        return null;
    }

    public static Box? FindTargetRectTransform(string pageTarget, string targetField, string nodePath) =>
        FindTarget(pageTarget, targetField, nodePath)?.Box;

    /// <summary>True when a tap on this place of the screen arrives at the target.</summary>
    /// <param name="place">In the world.</param>
    public static bool IsInReach(SceneObject target, Vector2 place) =>
        target.World.Pointers.HitAt(UiManager.Instance.m_uiCamera!.ToScreen(place)) is { Object: var hit } && (hit.IsIn(target) || target.IsIn(hit));

    /// <summary>What a field or property of the screen holds.</summary>
    public static SceneObject? FindByField(UiBase ui, string name) => MemberOf(ui.GetType(), name) switch
    {
        FieldInfo field => ConvertToTransform(field.GetValue(ui)),
        PropertyInfo property => ConvertToTransform(property.GetValue(ui)),
        _ => null,
    };

    /// <summary>What a method of the screen returns.</summary>
    public static SceneObject? FindByMethod(UiBase ui, string name) =>
        MemberOf(ui.GetType(), name) is MethodInfo method ? ConvertToTransform(method.Invoke(ui, null)) : null;

    /// <summary>Null for what is no part of the scene, or no longer.</summary>
    public static SceneObject? ConvertToTransform(object? value)
    {
        var target = value as SceneObject ?? (value as Component)?.Object;
        return target.IsAlive() ? target : null;
    }

    /// <summary>For the log.</summary>
    public static string BuildTransformPath(SceneObject? target) => target?.Path ?? "<null>";

    /// <summary>A field, property or method without parameters, of any visibility. Null when the screen has none of this name.</summary>
    public static MemberInfo? MemberOf(Type screen, string name)
    {
        MethodInfo? method = null;
        for (var at = screen; at != null && at != typeof(Component); at = at.BaseType)
        {
            MemberInfo? member = at.GetField(name, Own);
            member ??= at.GetProperty(name, Own);
            if (member != null)
            {
                return member;
            }
            method ??= at.GetMethod(name, Own, []);
        }
        return method;
    }

    private static SceneObject Tell(SceneObject target, string how)
    {
        ZyLog.Log(LogModule.Guide,
            $"[Guide][Locator] {how} target={BuildTransformPath(target)} activeSelf={target.ActiveSelf} activeInHierarchy={target.IsActive}", "green");
        return target;
    }

    private static void Warn(string text) => ZyLog.LogWarning(LogModule.Guide, $"[Guide][Locator] {text}");
}
