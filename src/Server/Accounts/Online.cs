/*
 * Maps each user id to one connection; Enter also writes the user id and token onto the
 * connection, and Leave clears them.
 */
using System.Collections.Concurrent;
using MessageStruct;

namespace Server;

/// <summary>The connection of each player who is logged in. A new one takes over from the old.</summary>
internal sealed class Online
{
    private const int KickedByOtherLogin = 6;

    private readonly ConcurrentDictionary<int, Connection> _connections = [];

    public void Enter(Connection connection, int userId, int token)
    {
        // Switching players gives up the former entry first, or it would still point here.
        if (connection.UserId != userId)
        {
            Leave(connection);
        }
        Connection? old = null;
        _connections.AddOrUpdate(userId, connection, (_, current) =>
        {
            old = current;
            return connection;
        });
        connection.UserId = userId;
        connection.Token = token;
        // A repeated login on the same connection must not dismiss it.
        if (old is not null && old != connection)
        {
            _ = old.Dismiss(new S_To_C_2001 { item_flag = KickedByOtherLogin });
        }
    }

    public void Leave(Connection connection)
    {
        // Removes the entry only while it still holds this connection, so one that was displaced
        // cannot log out its successor.
        _connections.TryRemove(new KeyValuePair<int, Connection>(connection.UserId, connection));
        connection.UserId = 0;
        connection.Token = 0;
        connection.HasSettled = false;
    }

    public IEnumerable<Connection> All => _connections.Select(entry => entry.Value);

    public Connection? Find(int userId) => _connections.GetValueOrDefault(userId);
}
