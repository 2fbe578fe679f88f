/*
 * Sends thousands of random requests, one after another, as a player with a full inventory, and
 * expects an answer without server trouble to each. Make builds a request by reflection from the
 * fields of its message type and draws numbers from a pool. The pool is refilled from the profile
 * every 200 requests, so that ids of things owned still turn up after others were spent or sold.
 */
using System.Collections;
using System.Text.Json.Nodes;
using MessageStruct;

namespace Server.Tests;

/// <summary>Somebody who owns much asks for everything, with whatever numbers the fields take: his own things, no things, the largest ones.</summary>
public sealed class WildRequestTests
{
    private const int DeletesAccount = 1051;

    private static readonly int _requests = Environment.GetEnvironmentVariable("MEADOWGUARD_LONG") == "1" ? 100_000 : 4_000;

    private static readonly List<int> _messages =
        [.. Enumerable.Range(1002, 100).Where(static id => id != DeletesAccount && MessageCatalogue.Request(id) != null)];

    /// <summary>
    /// The fixed seed draws the same sequence in each run, which makes a failure easier to repeat.
    /// </summary>
    private readonly Random _random = new(3);
    /// <summary>
    /// Empty until the first pass of the loop fills it, which has to happen before Make draws a
    /// number.
    /// </summary>
    private long[] _numbers = [];

    [Fact]
    public async Task No_number_troubles_the_server_or_leaves_a_debt()
    {
        var folder = Directory.CreateTempSubdirectory("meadowguard-");
        using (var server = GameServer.Start(new GameServerOptions { DataFolder = folder.FullName, TestPayments = true }))
        using (var player = await SimulatedPlayer.Enter(server.Address, "wild"))
        {
            RichPlayer.Fill(server, player.UserId);
            for (var i = 0; i < _requests; i++)
            {
                if (i % 200 == 0)
                {
                    var profile = await player.Profile();
                    Assert.DoesNotContain(profile.item!.Select(static item => item.num).Append(profile.diamond), static count => count < 0);
                    _numbers = NumbersFor(profile);
                }
                var id = _messages[_random.Next(_messages.Count)];
                var request = Make(MessageCatalogue.Request(id)!)!;
                // Not awaited here, so that a missing answer fails the test after 20 seconds
                // instead of hanging it; awaiting it below also brings up its exception.
                var answer = player.Ask<JsonObject>(id, request);
                Assert.True(await Task.WhenAny(answer, Task.Delay(TimeSpan.FromSeconds(20))) == answer, $"No answer to {id} {request}");
                Assert.True((int?)(await answer)["ret"] != Ret.ServerTrouble, $"Trouble with {id} {request}");
            }
        }
        folder.Delete(recursive: true);
    }

    private static long[] NumbersFor(in CustomUser profile) =>
    [
        0, 1, 2, 3, 4, 5, 8, 17, -1, int.MinValue, int.MaxValue, long.MinValue, long.MaxValue, 1L << 32, 1001, 2001, 3001, 4001,
        .. profile.equip!.Concat(profile.scratch!).Take(20).SelectMany(static piece => new long[] { piece.id, piece.tid }),
        .. profile.statue!.Take(10).SelectMany(static statue => new long[] { statue.id, statue.tid }),
        .. profile.tower!.Select(static tower => (long)tower.tid),
        .. profile.hero!.Select(static hero => (long)hero.id),
        .. profile.item!.Select(static item => (long)item.tid),
        .. profile.email!.Select(static letter => (long)letter.id),
    ];

    private JsonNode? Make(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        // Has to come before the check for lists, because a string is enumerable too. The length
        // is 0 in more than a third of the cases and 78 at most.
        if (type == typeof(string))
        {
            return new string('7', _random.Next(3) * _random.Next(40));
        }
        if (type == typeof(bool))
        {
            return _random.Next(2) == 0;
        }
        if (type.IsPrimitive)
        {
            var number = _numbers[_random.Next(_numbers.Length)];
            // The cast keeps the low 32 bits: 1L << 32 becomes 0 and long.MaxValue becomes -1.
            return type == typeof(long) ? number : (int)number;
        }
        if (type.IsAssignableTo(typeof(IEnumerable)))
        {
            var element = type.GetElementType() ?? type.GetGenericArguments()[0];
            return new JsonArray([.. Enumerable.Range(0, _random.Next(8)).Select(_ => Make(element))]);
        }
        // Now and then a field is missing.
        var fields = type.GetFields().Where(field => !field.IsStatic && _random.Next(10) > 0);
        return new JsonObject(fields.Select(field => KeyValuePair.Create(field.Name, Make(field.FieldType))));
    }
}
