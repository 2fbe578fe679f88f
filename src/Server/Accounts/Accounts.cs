using System.Security.Cryptography;
using MessageStruct;
using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>Who may play: accounts, their tokens, and the one connection that speaks for each.</summary>
/// <param name="isSignedIn">Asks the service behind an account about a token. Without it only guests and accounts of the game can play.</param>
internal sealed class Accounts(Database database, Online online, Tries tries, Func<string, string, bool>? isSignedIn)
{
    private const int LongestIdentity = 128;
    private const int LongestPassword = 128;

    private readonly record struct Entry(int UserId, int Kind, string? Password, int Token);

    /// <summary>The device of the only guest; nothing when there are none or several.</summary>
    public string? FindOnlyGuest() => database.Do(static sql =>
        sql.Rows("SELECT identity FROM account WHERE kind = ?1 LIMIT 2", static row => row.GetString(0), LoginKind.Guest) is [var only] ? only : null);

    /// <param name="start">What a player gets who is new.</param>
    public S_To_C_1001 LogIn(Connection connection, MessageHead head, C_To_S_1001 request, CustomUser start)
    {
        var identity = (request.uuid ?? "").Trim();
        if (identity.Length is 0 or > LongestIdentity)
        {
            throw new Refusal("login_incomplete");
        }
        return request.reg_type switch
        {
            LoginKind.StoredSession => Resume(connection, head, identity, start),
            LoginKind.Guest => database.Do(sql => EnterOrCreate(sql, connection, identity, LoginKind.Guest, start)),
            LoginKind.Account when request.is_register => Register(connection, identity, request.code ?? "", start),
            LoginKind.Account => EnterAccount(connection, identity, request.code ?? ""),
            LoginKind.Google or LoginKind.TapTap or LoginKind.Apple when isSignedIn is not null =>
                EnterWithService(connection, identity, request.reg_type, request.code ?? "", start),
            _ => throw new Refusal("login_unsupported"),
        };
    }

    /// <summary>
    /// Refuses everybody but the player who speaks on this connection. A token that an earlier login handed out also opens it, since
    /// after a lost connection a request may overtake the login. Asked inside the transaction of the request: a connection that
    /// another login has taken over from meanwhile changes nothing more.
    /// </summary>
    public void Recognise(Sql sql, Connection connection, MessageHead head)
    {
        if (connection.UserId == 0 && FindToken(sql, connection, head) is { } account)
        {
            online.Enter(connection, account.UserId, account.Token);
        }
        if (head.token == 0 || (connection.UserId, connection.Token) != (head.user_id, head.token) || online.Find(head.user_id) != connection)
        {
            throw new Refusal("log_in_first");
        }
    }

    /// <summary>The player who speaks. Everybody else is refused.</summary>
    public int Recognise(Connection connection, MessageHead head) => database.Do(sql =>
    {
        Recognise(sql, connection, head);
        return head.user_id;
    });

    public S_To_C_1051 Delete(Connection connection, MessageHead head) => database.Do(sql =>
    {
        Recognise(sql, connection, head);
        sql.Run("DELETE FROM account WHERE user_id = ?1", head.user_id);
        online.Leave(connection);
        return new S_To_C_1051 { ret = 1 };
    });

    private S_To_C_1001 Resume(Connection connection, MessageHead head, string identity, CustomUser start) =>
        database.Do(sql =>
        {
            if (FindToken(sql, connection, head) is { } account && Find(sql, identity, account.Kind)?.UserId == account.UserId)
            {
                return Enter(connection, account.UserId, account.Token);
            }

            // Guests have nothing but their device. Everybody else has to prove again who they are, even where a guest goes by the
            // name of the account: players would end up in the books of whoever chose that name.
            return sql.Number("SELECT 1 FROM account WHERE identity = ?1 AND kind <> ?2", identity, LoginKind.Guest) is null
                ? EnterOrCreate(sql, connection, identity, LoginKind.Guest, start)
                : new S_To_C_1001 { ret = LoginRet.SessionOver };
        });

    private S_To_C_1001 EnterOrCreate(Sql sql, Connection connection, string identity, int kind, CustomUser start)
    {
        if (Find(sql, identity, kind) is { } known)
        {
            return Enter(connection, known.UserId, NewToken(sql, known.UserId));
        }
        CountNewAccount(connection, identity);
        var created = Create(sql, identity, kind, password: null, start);
        return Enter(connection, created, NewToken(sql, created)) with { is_reg = true };
    }

    private S_To_C_1001 Register(Connection connection, string identity, string password, CustomUser start)
    {
        if (password.Length is 0 or > LongestPassword)
        {
            throw new Refusal("login_incomplete");
        }
        CountNewAccount(connection, identity);
        var hash = Passwords.Hash(password);
        return database.Do(sql =>
        {
            if (Find(sql, identity, LoginKind.Account) is not null)
            {
                throw new Refusal("account_taken");
            }
            var created = Create(sql, identity, LoginKind.Account, hash, start);
            return Enter(connection, created, NewToken(sql, created)) with { is_reg = true };
        });
    }

    private S_To_C_1001 EnterAccount(Connection connection, string identity, string password)
    {
        var subject = $"password {identity}";
        if (!tries.Begin(subject, connection.Address))
        {
            throw new Refusal("too_many_tries");
        }

        // Checking takes long on purpose: others use the database meanwhile.
        var account = database.Do(sql => Find(sql, identity, LoginKind.Account));
        if (account?.Password is not { } hash || !Passwords.Matches(password, hash))
        {
            throw new Refusal("login_failed");
        }
        tries.Succeeded(subject, connection.Address);
        return database.Do(sql => Enter(connection, account.Value.UserId, NewToken(sql, account.Value.UserId)));
    }

    private S_To_C_1001 EnterWithService(Connection connection, string identity, int kind, string token, CustomUser start)
    {
        var subject = $"service {identity}";
        if (!tries.Begin(subject, connection.Address))
        {
            throw new Refusal("too_many_tries");
        }
        if (!isSignedIn!(identity, token))
        {
            throw new Refusal("login_failed");
        }
        tries.Succeeded(subject, connection.Address);
        return database.Do(sql => EnterOrCreate(sql, connection, identity, kind, start));
    }

    /// <summary>Runs inside a transaction: of two logins at once, the later token and the later connection belong together.</summary>
    private S_To_C_1001 Enter(Connection connection, int userId, int token)
    {
        online.Enter(connection, userId, token);
        return new S_To_C_1001 { ret = LoginRet.Success, user_id = userId, token = token, auth_token = "" };
    }

    private static int Create(Sql sql, string identity, int kind, string? password, CustomUser start)
    {
        var userId = (int)sql.Number(
            "INSERT INTO account (identity, kind, password) VALUES (?1, ?2, ?3) RETURNING user_id",
            identity,
            kind,
            password)!;
        Player.Create(sql, userId, start);
        return userId;
    }

    private Entry? FindToken(Sql sql, Connection connection, MessageHead head)
    {
        var subject = $"token {head.user_id}";
        if (head.token == 0 || !tries.Begin(subject, connection.Address))
        {
            return null;
        }
        var found = sql.Row(
            "SELECT user_id, kind, password, token FROM account WHERE user_id = ?1 AND token = ?2",
            Read,
            head.user_id,
            head.token);
        if (found is not null)
        {
            tries.Succeeded(subject, connection.Address);
        }
        return found;
    }

    private void CountNewAccount(Connection connection, string identity)
    {
        if (!tries.Begin($"new {identity}", connection.Address))
        {
            throw new Refusal("too_many_tries");
        }
    }

    private static Entry? Find(Sql sql, string identity, int kind) =>
        sql.Row("SELECT user_id, kind, password, token FROM account WHERE identity = ?1 AND kind = ?2", Read, identity, kind);

    private static Entry Read(SqliteDataReader row) =>
        new(row.GetInt32(0), row.GetInt32(1), row.IsDBNull(2) ? null : row.GetString(2), row.GetInt32(3));

    private static int NewToken(Sql sql, int userId)
    {
        int token;
        do
        {
            token = BitConverter.ToInt32(RandomNumberGenerator.GetBytes(sizeof(int)));
        }
        while (token == 0);
        sql.Run("UPDATE account SET token = ?2 WHERE user_id = ?1", userId, token);
        return token;
    }
}
