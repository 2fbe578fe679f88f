using System.Collections;

namespace Engine;

/// <summary>Copies an object with everything below it. References among the copied objects and components point into the copy.</summary>
public sealed class SceneCopy
{
    // Used again: what is thrown away between hundreds of shots and monsters pushes them apart in memory, and a frame that goes through
    // all of them takes longer for it.
    [ThreadStatic] private static SceneCopy? s_idle;

    // Objects and components of the source, and where they stand among the copies.
    private readonly List<object> _sources = [];
    private readonly Dictionary<object, int> _places = [];

    // Of the first source all copies, then of the second, and so on.
    private readonly List<object> _made = [];
    private int _count;

    // The copy that is being filled.
    private int _number;

    /// <summary>
    /// The copy keeps its own placement below the new parent. Its created hooks have run when this returns, unless it or a parent
    /// is inactive.
    /// </summary>
    public static SceneObject Make(SceneObject source, SceneObject? parent, bool? active = null, World? world = null)
    {
        SceneObject? made = null;
        Make(source, parent, 1, copy => made = copy, active, world);
        return made!;
    }

    /// <summary>
    /// Many at once, for those who will be many. What a frame touches in each of them then lies side by side in memory, and what it leaves
    /// alone elsewhere: a crowd of hundreds would else reach over more pages than a processor can remember.
    /// </summary>
    public static void Make(SceneObject source, SceneObject? parent, int count, Action<SceneObject> finished, bool? active = null, World? world = null)
    {
        var copy = s_idle ?? new SceneCopy();
        s_idle = null;
        copy._count = count;
        copy.CopyObjects(source, parent, active, world ?? source.World);
        copy.CopyComponents();
        copy.CopyFields();
        var made = copy._made.GetRange(0, count);
        copy._sources.Clear();
        copy._places.Clear();
        copy._made.Clear();
        s_idle = copy;
        foreach (SceneObject result in made)
        {
            result.RefreshActivity();
            finished(result);
        }
    }

    private void CopyObjects(SceneObject source, SceneObject? parent, bool? active, World world)
    {
        Note(source);
        for (var i = 0; i < _count; i++)
        {
            var above = source.Parent is { } old && _places.TryGetValue(old, out var at) ? (SceneObject)_made[at + i] : parent;
            _made.Add(new SceneObject(source.Name, above, active ?? source.ActiveSelf, world) { Layer = source.Layer });
        }
        foreach (var child in source.Children)
        {
            CopyObjects(child, null, null, world);
        }
    }

    private void Note(object source)
    {
        _sources.Add(source);
        _places.Add(source, _made.Count);
    }

    // They stay silent until everything stands, so that no hook sees half a template.
    private void CopyComponents()
    {
        var objects = _sources.Count;
        for (var i = 0; i < objects; i++)
        {
            var source = (SceneObject)_sources[i];
            var first = _made.Count;
            foreach (var component in source.Components)
            {
                Note(component);
                for (var j = 0; j < _count; j++)
                {
                    _made.Add(Activator.CreateInstance(component.GetType(), nonPublic: true)!);
                }
            }
            for (var j = 0; j < _count; j++)
            {
                var copy = (SceneObject)_made[i * _count + j];
                var components = new Component[source.Components.Length];
                for (var k = 0; k < components.Length; k++)
                {
                    components[k] = (Component)_made[first + k * _count + j];
                }
                copy.AttachSilently(components);
                copy.Position = source.Box is null ? source.Position : copy.Position;
                copy.Rotation = source.Rotation;
                copy.Scale = source.Scale;
            }
        }
    }

    private void CopyFields()
    {
        for (var i = 0; i < _sources.Count; i++)
        {
            if (_sources[i] is not Component source)
            {
                continue;
            }
            for (_number = 0; _number < _count; _number++)
            {
                var copy = (Component)_made[i * _count + _number];
                CopyRecord(source, copy);
                copy.TakeSwitchFrom(source);
            }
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
                return _places.TryGetValue(value, out var place) ? _made[place + _number] : value;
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
