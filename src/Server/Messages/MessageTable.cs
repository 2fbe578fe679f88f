using System.Text.Json;
using MessageStruct;
using Tables;

namespace Server;

/// <summary>Finds the rule for a message, runs it and words the answer.</summary>
internal sealed class MessageTable(Database database, Accounts accounts, Task<GameContent> content, Calendar calendar, GameServerOptions options)
{
    /// <summary>Answers with frames to send in this order: the reply, then what the player has to know because of it.</summary>
    private delegate List<byte[]> Rule(Connection connection, MessageHead head, ReadOnlySpan<byte> body);

    /// <summary>Seconds of play after which a player is told to rest his eyes.</summary>
    private const int RestEvery = 3600;

    /// <summary>Tells clients that the playing time is over.</summary>
    private const int PlayingTimeOver = 4;

    private readonly Dictionary<int, Rule> _rules = [];

    public GameContent Content => content.GetAwaiter().GetResult();

    public string Text(string key, Connection connection) => Content.Texts.Of(key, connection.Language);

    public void ForAnybody<TRequest, TReply>(Func<Connection, MessageHead, TRequest, TReply> rule)
        where TRequest : struct, IRequest<TReply>
        where TReply : struct => _rules.Add(MessageCatalogue.IdOf<TRequest>(), (connection, head, body) =>
        {
            var request = Read<TRequest>(body);
            return [Frame(Guarded(connection, () => rule(connection, head, request)))];
        });

    /// <summary>Adds a rule that only the player himself can use. It runs in a transaction that a refusal takes back.</summary>
    /// <param name="before">
    /// What may take long, such as a question to a store, with the player's number. The books are not locked yet, so nobody else waits.
    /// </param>
    /// <param name="isSaved">The answer waits for the disk: whoever gets it may rely on it even after a power cut.</param>
    public void ForPlayers<TRequest, TReply>(Func<Visit, TRequest, TReply> rule, Action<int, TRequest>? before = null, bool isSaved = false)
        where TRequest : struct, IRequest<TReply>
        where TReply : struct => _rules.Add(MessageCatalogue.IdOf<TRequest>(), (connection, head, body) =>
        {
            var request = Read<TRequest>(body);
            List<byte[]> news = [];
            var reply = Guarded(connection, () =>
            {
                if (before is not null)
                {
                    database.Do(sql =>
                    {
                        accounts.Recognise(sql, connection, head);
                        return 0;
                    });
                    before(head.user_id, request);
                }
                (var answer, news) = database.Do(sql =>
                {
                    accounts.Recognise(sql, connection, head);
                    var visit = Enter(sql, connection, head.send_time);
                    if (PlayingTime.Verdict(visit) != LoginRet.Success)
                    {
                        throw new Refusal("log_in_first");
                    }
                    return (rule(visit, request), Leave(visit, connection));
                });
                if (isSaved)
                {
                    database.Save();
                }
                return answer;
            });
            return [Frame(reply), .. news];
        });

    /// <summary>The same without a message.</summary>
    public void Change(int userId, Action<Visit> change) => database.Do(sql =>
    {
        change(new Visit(sql, userId, Content, calendar));
        return 0;
    });

    /// <summary>Hands over what was paid. Nobody hears of it where somebody else plays by now.</summary>
    public List<byte[]> Deliver(PaymentOrder order, Connection? buyer)
    {
        var news = database.Do(sql =>
        {
            var visit = new Visit(sql, order.UserId, Content, calendar) { Connection = buyer };
            if (!visit.Player.Exists)
            {
                // He has removed his account. The payment is noted all the same, or the service would tell of it for ever.
                PaymentMessages.Note(visit, order);
                return [];
            }
            PaymentMessages.Deliver(visit, order);
            if (buyer?.UserId == order.UserId)
            {
                return Leave(visit, buyer);
            }
            visit.News();
            return [];
        });
        database.Save();
        return news;
    }

    /// <summary>
    /// What a player should hear without asking, as frames: what has come back to him by itself, and once an hour that his eyes need a rest.
    /// None when it is not yet time or he has left.
    /// </summary>
    public List<byte[]> News(Connection connection)
    {
        var now = calendar.UnixSeconds;
        if (connection.MinuteAt <= now && Content.Settings.RealNames && !MayPlayOn(connection))
        {
            _ = connection.Dismiss(new S_To_C_2001 { item_flag = PlayingTimeOver });
            return [];
        }
        var news = connection.NewsAt > now
            ? []
            : database.Do(sql => connection.UserId == 0 ? [] : Leave(Enter(sql, connection, askedAt: 0), connection));
        if (connection.RestAt <= now && connection.UserId != 0)
        {
            connection.RestAt = now + RestEvery;
            news.Add(Frame(default(S_To_C_2003)));
        }
        return news;
    }

    /// <summary>Answers one frame, whose body is deciphered in place. What cannot be read gets no answer.</summary>
    public List<byte[]> Answer(Connection connection, Span<byte> frame)
    {
        if (frame.Length < MessageHead.Size)
        {
            return [];
        }
        var head = Helper.BytesToStruct<MessageHead>(frame);
        if (!_rules.TryGetValue(head.func_id, out var rule))
        {
            return [];
        }
        if (Enum.IsDefined((LanguageType)(head.hold_1 - 1)))
        {
            connection.Language = (LanguageType)(head.hold_1 - 1);
        }
        var body = frame[MessageHead.Size..];
        if (head.func_id != 1000)
        {
            BrixLib.Apply(body);
        }
        try
        {
            return rule(connection, head, body);
        }
        catch (JsonException)
        {
            return [];
        }
    }

    public static byte[] Frame<T>(T record)
    {
        var body = MessageJson.WriteUtf8(record);
        BrixLib.Apply(body);
        return MessageFrame.Write(new MessageHead { func_id = MessageCatalogue.IdOf<T>() }, body);
    }

    private List<byte[]> Leave(Visit visit, Connection connection)
    {
        var news = visit.News();
        if (connection.RestAt == long.MaxValue)
        {
            connection.RestAt = calendar.UnixSeconds + RestEvery;
            connection.MinuteAt = calendar.UnixSeconds + 60;
        }
        connection.NewsAt = visit.Recovery.NextAt;
        return news;
    }

    /// <summary>Counts a minute of playing time.</summary>
    private bool MayPlayOn(Connection connection) => database.Do(sql =>
    {
        connection.MinuteAt = calendar.UnixSeconds + 60;
        if (connection.UserId == 0)
        {
            return true;
        }
        var visit = new Visit(sql, connection.UserId, Content, calendar);
        visit.Player.Deeds.Add(QuestCondition.MinutePlayed, 1, calendar);
        return PlayingTime.Verdict(visit) == LoginRet.Success;
    });

    private static T Read<T>(ReadOnlySpan<byte> body)
        where T : struct => body.IsEmpty ? default : MessageJson.Read<T>(body);

    private Visit Enter(Sql sql, Connection connection, long askedAt)
    {
        var visit = new Visit(sql, connection.UserId, Content, calendar) { Connection = connection, AskedAt = askedAt };
        visit.Arrive();
        return visit;
    }

    private TReply Guarded<TReply>(Connection connection, Func<TReply> rule)
        where TReply : struct
    {
        try
        {
            return rule();
        }
        catch (Refusal refusal)
        {
            return Refused<TReply>(refusal, connection);
        }
        catch (Exception error)
        {
            options.Log.Error($"Message {MessageCatalogue.IdOf<TReply>()} failed: {error}");
            var words = DiskException.TroubleOf(error) == DiskTrouble.Full ? "disk_full" : "trouble";
            return Refused<TReply>(new Refusal(words, Ret.ServerTrouble), connection);
        }
    }

    private TReply Refused<TReply>(Refusal refusal, Connection connection)
        where TReply : struct
    {
        object reply = default(TReply);
        var type = typeof(TReply);
        type.GetField("ret")!.SetValue(reply, refusal.Ret);
        (type.GetField("info") ?? type.GetField("err"))?.SetValue(reply, Text(refusal.Message, connection));
        return (TReply)reply;
    }
}
