/*
 * Binds a component and a method name to a delegate on the first Invoke and reuses it from then
 * on; a target that is no longer alive makes the call do nothing.
 */
using System.Reflection;

namespace Engine;

/// <summary>A method of a component, named by a template: <c>onClick="#root/list:Store.Buy"</c>.</summary>
[AuthoredRecord]
public sealed class Call
{
    [Authored] private Component? _target;
    [Authored] private string _method = "";
    /// <summary>
    /// Not authored, so a copied Call starts without it and binds to its own target.
    /// </summary>
    private Action? _action;

    /// <summary>
    /// SceneCopy creates records through this constructor and then fills their fields.
    /// </summary>
    public Call() { }

    public Call(Component target, string method)
    {
        _target = target;
        _method = method;
    }

    public void Invoke()
    {
        if (!_target.IsAlive())
        {
            return;
        }
        _action ??= Find(_target.GetType(), _method)?.CreateDelegate<Action>(_target)
            ?? throw new InvalidOperationException($"{_target.GetType().Name} has no method '{_method}' without arguments.");
        _action();
    }

    public static MethodInfo? Find(Type type, string method) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes);
}
