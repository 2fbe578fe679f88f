/*
 * Keeps one Subscribers object per event name and calls its handlers during the send. The addEvent
 * forms end in Add, which checks the handler's type against those already there and stores it with
 * its key and a function that can call it from an object array. A typed send asks Find for
 * listeners and calls them directly if Accept agrees to its delegate type; otherwise it goes
 * through SendBoxed, which checks the number of arguments and leaves their types to Get. Removal
 * goes by the key from HandlerKeys, so a handler must yield the same key both times.
 */
namespace Game;

/// <summary>
/// The event bus. A send calls every handler at once, in the order of subscription; an error in one ends the send and reaches the sender.
/// The typed sends allocate nothing. Belongs to the main loop.
/// </summary>
public static partial class EventManager
{
    /// <summary>
    /// An entry stays when its last handler goes, so a name found here does not prove a listener;
    /// Count has to be asked too.
    /// </summary>
    private static readonly Dictionary<EventName, Subscribers> eventlist = [];

    /// <summary>Whether what is sent and heard must be what <see cref="EventName"/> says, even when nobody listens. For tests.</summary>
    public static bool IsStrict { get; set; }

    /// <summary>
    /// The lambda is how SendBoxed calls a handler whose exact type only this method knows. Being
    /// static it captures nothing, so it need not be made anew for each subscription.
    /// </summary>
    public static void addEvent(EventName name, Action? handler)
        => Add(name, handler, static (handler, arguments) => ((Action)handler)());

    /// <summary>
    /// Get checks and unboxes the argument as T before the handler runs.
    /// </summary>
    public static void addEvent<T>(EventName name, Action<T>? handler)
        => Add(name, handler, static (handler, arguments) => ((Action<T>)handler)(Get<T>(arguments, 0)));

    public static void addEvent<T1, T2>(EventName name, Action<T1, T2>? handler)
        => Add(name, handler, static (handler, arguments) => ((Action<T1, T2>)handler)(
            Get<T1>(arguments, 0), Get<T2>(arguments, 1)));

    public static void addEvent<T1, T2, T3>(EventName name, Action<T1, T2, T3>? handler)
        => Add(name, handler, static (handler, arguments) => ((Action<T1, T2, T3>)handler)(
            Get<T1>(arguments, 0), Get<T2>(arguments, 1), Get<T3>(arguments, 2)));

    public static void addEvent<T1, T2, T3, T4>(EventName name, Action<T1, T2, T3, T4>? handler)
        => Add(name, handler, static (handler, arguments) => ((Action<T1, T2, T3, T4>)handler)(
            Get<T1>(arguments, 0), Get<T2>(arguments, 1), Get<T3>(arguments, 2), Get<T4>(arguments, 3)));

    public static void addEvent<T1, T2, T3, T4, T5>(EventName name, Action<T1, T2, T3, T4, T5>? handler)
        => Add(name, handler, static (handler, arguments) => ((Action<T1, T2, T3, T4, T5>)handler)(
            Get<T1>(arguments, 0), Get<T2>(arguments, 1), Get<T3>(arguments, 2), Get<T4>(arguments, 3), Get<T5>(arguments, 4)));

    /// <summary>The forms with an owner's list: its <see cref="EventHandlerList.RemoveAll"/> takes the subscription off again.</summary>
    public static void addEvent(EventName name, Action? handler, EventHandlerList evetList)
    {
        // Subscribed first: if that throws on a wrong signature, the list records nothing.
        addEvent(name, handler);
        evetList.Record(name, handler);
    }

    public static void addEvent<T>(EventName name, Action<T>? handler, EventHandlerList evetList)
    {
        addEvent(name, handler);
        evetList.Record(name, handler);
    }

    public static void addEvent<T1, T2>(EventName name, Action<T1, T2>? handler, EventHandlerList evetList)
    {
        addEvent(name, handler);
        evetList.Record(name, handler);
    }

    public static void addEvent<T1, T2, T3>(EventName name, Action<T1, T2, T3>? handler, EventHandlerList evetList)
    {
        addEvent(name, handler);
        evetList.Record(name, handler);
    }

    public static void addEvent<T1, T2, T3, T4>(EventName name, Action<T1, T2, T3, T4>? handler, EventHandlerList evetList)
    {
        addEvent(name, handler);
        evetList.Record(name, handler);
    }

    public static void addEvent<T1, T2, T3, T4, T5>(EventName name, Action<T1, T2, T3, T4, T5>? handler, EventHandlerList evetList)
    {
        addEvent(name, handler);
        evetList.Record(name, handler);
    }

    /// <summary>
    /// Finds the subscription by the handler's key. A null handler is ignored here as it is in
    /// addEvent.
    /// </summary>
    public static void removeEvent(EventName name, Action? handler) => Remove(name, handler);

    public static void removeEvent<T>(EventName name, Action<T>? handler) => Remove(name, handler);

    public static void removeEvent<T1, T2>(EventName name, Action<T1, T2>? handler) => Remove(name, handler);

    public static void removeEvent<T1, T2, T3>(EventName name, Action<T1, T2, T3>? handler) => Remove(name, handler);

    public static void removeEvent<T1, T2, T3, T4>(EventName name, Action<T1, T2, T3, T4>? handler) => Remove(name, handler);

    /// <summary>Takes off the last subscription of the handler with this key.</summary>
    public static void removeEvent(EventName name, int hashCode)
    {
        // An unknown name is passed over, as after Reset, when owners may still hold lists of what
        // they subscribed.
        if (eventlist.TryGetValue(name, out var subscribers))
        {
            subscribers.RemoveLast(hashCode);
        }
    }

    /// <summary>Ask first where the arguments are costly to build.</summary>
    public static bool hasEvent(EventName name)
        => eventlist.TryGetValue(name, out var subscribers) && subscribers.Count > 0;

    /// <summary>For senders that only know their arguments as objects; they must fit the event's types exactly.</summary>
    public static void sendEvent(EventName name, params object?[] args)
    {
        // An array typed as object[] and sent as the single argument binds to this form, and its
        // elements then count as the arguments.
        if (IsStrict)
        {
            EventPayloads.CheckSent(name, args);
        }
        if (Find(name) is { } subscribers)
        {
            SendBoxed(name, subscribers, args);
        }
    }

    public static void sendEvent(EventName name)
    {
        if (IsStrict)
        {
            EventPayloads.CheckSent(name);
        }
        if (Find(name) is not { } subscribers)
        {
            return;
        }
        // Without arguments SendBoxed finds a mismatch by count: if the handlers take one int, it
        // throws because 1 is expected and 0 came.
        if (!subscribers.Accept<Action>())
        {
            SendBoxed(name, subscribers, []);
            return;
        }
        foreach (var handler in subscribers.Send<Action>())
        {
            handler();
        }
    }

    public static void sendEvent<T>(EventName name, T value)
    {
        if (IsStrict)
        {
            EventPayloads.CheckSent(name, [value]);
        }
        if (Find(name) is not { } subscribers)
        {
            return;
        }
        // When the typed call is refused, boxing lets Get test the value itself rather than its
        // declared type: an int declared as object fits handlers of int, a string declared as
        // object throws.
        if (!subscribers.Accept<Action<T>>())
        {
            SendBoxed(name, subscribers, [value]);
            return;
        }
        foreach (var handler in subscribers.Send<Action<T>>())
        {
            handler(value);
        }
    }

    public static void sendEvent<T1, T2>(EventName name, T1 value1, T2 value2)
    {
        if (IsStrict)
        {
            EventPayloads.CheckSent(name, value1, value2);
        }
        if (Find(name) is not { } subscribers)
        {
            return;
        }
        // The arguments go into an array only on this path and for the strict check; the loop
        // below hands them over as they are.
        if (!subscribers.Accept<Action<T1, T2>>())
        {
            SendBoxed(name, subscribers, [value1, value2]);
            return;
        }
        foreach (var handler in subscribers.Send<Action<T1, T2>>())
        {
            handler(value1, value2);
        }
    }

    public static void sendEvent<T1, T2, T3>(EventName name, T1 value1, T2 value2, T3 value3)
    {
        if (IsStrict)
        {
            EventPayloads.CheckSent(name, value1, value2, value3);
        }
        if (Find(name) is not { } subscribers)
        {
            return;
        }
        if (!subscribers.Accept<Action<T1, T2, T3>>())
        {
            SendBoxed(name, subscribers, [value1, value2, value3]);
            return;
        }
        foreach (var handler in subscribers.Send<Action<T1, T2, T3>>())
        {
            handler(value1, value2, value3);
        }
    }

    public static void sendEvent<T1, T2, T3, T4>(EventName name, T1 value1, T2 value2, T3 value3, T4 value4)
    {
        if (IsStrict)
        {
            EventPayloads.CheckSent(name, value1, value2, value3, value4);
        }
        if (Find(name) is not { } subscribers)
        {
            return;
        }
        // Handlers subscribed to one name share one delegate type, so a single answer from Accept
        // holds for the whole loop below.
        if (!subscribers.Accept<Action<T1, T2, T3, T4>>())
        {
            SendBoxed(name, subscribers, [value1, value2, value3, value4]);
            return;
        }
        foreach (var handler in subscribers.Send<Action<T1, T2, T3, T4>>())
        {
            handler(value1, value2, value3, value4);
        }
    }

    /// <summary>
    /// Five is the most a typed send takes; with six the call binds to the params form and is
    /// boxed.
    /// </summary>
    public static void sendEvent<T1, T2, T3, T4, T5>(EventName name, T1 value1, T2 value2, T3 value3, T4 value4, T5 value5)
    {
        if (IsStrict)
        {
            EventPayloads.CheckSent(name, value1, value2, value3, value4, value5);
        }
        if (Find(name) is not { } subscribers)
        {
            return;
        }
        if (!subscribers.Accept<Action<T1, T2, T3, T4, T5>>())
        {
            SendBoxed(name, subscribers, [value1, value2, value3, value4, value5]);
            return;
        }
        foreach (var handler in subscribers.Send<Action<T1, T2, T3, T4, T5>>())
        {
            handler(value1, value2, value3, value4, value5);
        }
    }

    /// <summary>For a game that starts anew in the same process.</summary>
    internal static void Reset() => eventlist.Clear();

    private static void Add(EventName name, Delegate? handler, Action<Delegate, object?[]> callBoxed)
    {
        if (handler == null)
        {
            return;
        }
        if (IsStrict)
        {
            EventPayloads.CheckHandler(name, handler.GetType());
        }
        if (!eventlist.TryGetValue(name, out var subscribers))
        {
            subscribers = new Subscribers();
            eventlist.Add(name, subscribers);
        }
        // While anyone listens, a new handler must have exactly the same delegate type.
        // GameStateManager hears Game_Level_Wave_Start with two ints, so a handler of one int is
        // refused with an exception as long as that one is there. Once the handlers are gone the
        // check is skipped and another type may come.
        if (subscribers.Count > 0 && subscribers.Signature != handler.GetType())
        {
            throw new ArgumentException($"{name} is heard by {Describe(subscribers.Signature)}, not by {Describe(handler.GetType())}");
        }
        subscribers.Add(handler, HandlerKeys.Of(handler), callBoxed);
    }

    private static void Remove(EventName name, Delegate? handler)
    {
        if (handler != null)
        {
            removeEvent(name, HandlerKeys.Of(handler));
        }
    }

    private static Subscribers? Find(EventName name)
    {
        // An entry whose handlers are all gone counts as nobody listening.
        if (eventlist.TryGetValue(name, out var subscribers) && subscribers.Count > 0)
        {
            return subscribers;
        }
        // Asked first, so that a send without listeners builds no log arguments when the module is
        // off.
        if (ZyLog.IsEnabled(LogModule.Event))
        {
            ZyLog.LogFormat(LogModule.Event, "No event found with name: {0}", name);
        }
        return null;
    }

    private static void SendBoxed(EventName name, Subscribers subscribers, object?[] args)
    {
        // A plain Action has no generic arguments and gives 0. The count is checked before any
        // handler runs, so a wrong one leaves nothing half done.
        var expected = subscribers.Signature.GetGenericArguments().Length;
        if (args.Length != expected)
        {
            throw new ArgumentException($"{name} carries {expected} arguments, not {args.Length}");
        }
        // One function serves the whole loop, since Add lets in only handlers of one delegate
        // type.
        var call = subscribers.CallBoxed;
        foreach (var handler in subscribers.Send<Delegate>())
        {
            call(handler, args);
        }
    }

    private static T Get<T>(object?[] arguments, int index)
    {
        var value = arguments[index];
        // Unboxing is exact: a boxed int does not fit a long, though C# would convert the plain
        // value. A derived object fits its base type.
        if (value is T fitting)
        {
            return fitting;
        }
        // Null passes where T can hold it, as string or a nullable int can; for a plain int the
        // error below says null, not Int32.
        if (value == null && default(T) == null)
        {
            return default!;
        }
        throw new ArgumentException($"Argument {index + 1} of the event is {value?.GetType().Name ?? "null"}, not {typeof(T).Name}");
    }

    /// <summary>
    /// Two ints read as (Int32, Int32), a plain Action as ().
    /// </summary>
    private static string Describe(Type signature) => $"({string.Join(", ", signature.GetGenericArguments().Select(type => type.Name))})";
}
