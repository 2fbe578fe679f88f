using System.Collections;

namespace Engine;

/// <summary>Copies an object with everything below it. References among the copied objects and components point into the copy.</summary>
public sealed class SceneCopy
{
    // Used again: what is thrown away between hundreds of shots and monsters pushes them apart in memory, and a frame that goes through
    // all of them takes longer for it.
    [ThreadStatic] private static SceneCopy? s_idle;

    private readonly Dictionary<object, object> _copies = [];

    /// <summary>
    /// The copy keeps its own placement below the new parent. Its created hooks have run when this returns, unless it or a parent
    /// is inactive.
    /// </summary>
    public static SceneObject Make(SceneObject source, SceneObject? parent, bool? active = null, World? world = null)
    {
        var copy = s_idle ?? new SceneCopy();
        s_idle = null;
        var result = copy.CopyTree(source, parent, active, world ?? source.World);
        copy.CopyFields();
        copy._copies.Clear();
        s_idle = copy;
        result.RefreshActivity();
        return result;
    }

    private SceneObject CopyTree(SceneObject source, SceneObject? parent, bool? active, World world)
    {
        // Its components stay silent until everything stands, so that no hook sees half a template.
        var copy = new SceneObject(source.Name, parent, active ?? source.ActiveSelf, world) { Layer = source.Layer };
        _copies.Add(source, copy);
        var components = new Component[source.Components.Length];
        for (var i = 0; i < components.Length; i++)
        {
            components[i] = (Component)Activator.CreateInstance(source.Components[i].GetType(), nonPublic: true)!;
            _copies.Add(source.Components[i], components[i]);
        }
        copy.AttachSilently(components);
        copy.Position = source.Box is null ? source.Position : copy.Position;
        copy.Rotation = source.Rotation;
        copy.Scale = source.Scale;
        foreach (var child in source.Children)
        {
            CopyTree(child, copy, null, world);
        }
        return copy;
    }

    private void CopyFields()
    {
        foreach (var (source, copy) in _copies)
        {
            if (source is not Component component)
            {
                continue;
            }
            CopyRecord(source, copy);
            ((Component)copy).TakeSwitchFrom(component);
        }
    }

    private void CopyRecord(object source, object copy)
    {
        foreach (var field in AuthoredFields.Of(source.GetType()))
        {
            var value = field.Info.GetValue(source);
            field.Info.SetValue(copy, field.HoldsMore ? Translate(value) : value);
        }
    }

    private object? Translate(object? value)
    {
        switch (value)
        {
            case null:
                return null;
            case SceneObject or Component:
                return _copies.GetValueOrDefault(value, value);
            case Array array:
                var items = (Array)array.Clone();
                if (items.GetType().GetElementType()!.IsValueType)
                {
                    return items;
                }
                for (var i = 0; i < items.Length; i++)
                {
                    items.SetValue(Translate(items.GetValue(i)), i);
                }
                return items;
            case IList list:
                var copies = (IList)Activator.CreateInstance(value.GetType())!;
                foreach (var item in list)
                {
                    copies.Add(Translate(item));
                }
                return copies;
        }
        if (!AuthoredField.IsRecord(value.GetType()))
        {
            return value;
        }
        var record = Activator.CreateInstance(value.GetType())!;
        CopyRecord(value, record);
        return record;
    }
}
