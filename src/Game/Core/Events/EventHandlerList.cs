/*
 * Remembers which subscriptions an owner has made, as event name and handler key, so that
 * RemoveAll can take them off the bus in one go. The addEvent forms with a list fill it through
 * Record.
 */
using System.Collections;

namespace Game;

public static partial class EventManager
{
    /// <summary>One subscription that an owner made.</summary>
    public readonly record struct EventHandler(EventName Name, int ActionHashCode);

    /// <summary>The subscriptions of one owner, dropped together when it goes.</summary>
    public sealed class EventHandlerList : IEnumerable<EventHandler>
    {
        private readonly List<EventHandler> _list = [];

        public int Count => _list.Count;

        public EventHandler this[int index] => _list[index];

        /// <summary>
        /// Changes and returns the left list itself, so += keeps the same object.
        /// </summary>
        public static EventHandlerList operator +(EventHandlerList list, EventHandler record)
        {
            list.Add(record);
            return list;
        }

        public void Add(EventHandler record) => _list.Add(record);

        /// <summary>
        /// The list is cleared afterwards, so a second call removes nothing.
        /// </summary>
        public void RemoveAll()
        {
            foreach (var record in _list)
            {
                removeEvent(record.Name, record.ActionHashCode);
            }
            _list.Clear();
        }

        public List<EventHandler>.Enumerator GetEnumerator() => _list.GetEnumerator();

        IEnumerator<EventHandler> IEnumerable<EventHandler>.GetEnumerator() => GetEnumerator();

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

        internal void Record(EventName name, Delegate? handler)
        {
            // The bus ignores a null handler as well, so there is nothing to take off.
            if (handler != null)
            {
                Add(new EventHandler(name, HandlerKeys.Of(handler)));
            }
        }
    }
}
