/*
 * Floods a running server with random, damaged and cleverly wrong requests and then compares a
 * bystander's profile with the one taken before. Noise makes up the content, Frame puts a head
 * before it, and Send passes it to a raw web socket, past the checks of a proper client. Each
 * batch ends with a request 1000, whose answer tells ReadUntilPong that the whole batch has been
 * dealt with. Both tests share one server, so it has to outlive either of them.
 */
using System.Net.WebSockets;
using System.Text;
using MessageStruct;

namespace Server.Tests;

/// <summary>A malicious client sends whatever it likes. The server goes on, and nobody else's books change.</summary>
public sealed class NoiseTests(RunningServer running) : IClassFixture<RunningServer>
{
    private const int Batch = 500;

    /// <summary>
    /// The short run sends 20 * 500 = 10,000 frames, the long one 2000 * 500 = 1,000,000.
    /// </summary>
    private static readonly int _batches = Environment.GetEnvironmentVariable("MEADOWGUARD_LONG") == "1" ? 2000 : 20;

    [Fact]
    public async Task Noise_changes_nothing_for_others()
    {
        // The fixed seed repeats the same random choices in each run, so a failure can be
        // reproduced.
        var random = new Random(7);
        using var victim = await running.NewPlayer();
        var before = await victim.Profile();
        using var attacker = await running.NewPlayer();
        using var line = new ClientWebSocket();
        await line.ConnectAsync(running.Server.Address, CancellationToken.None);
        (int UserId, int Token)[] names = [(attacker.UserId, attacker.Token), (victim.UserId, victim.Token), (victim.UserId, 1), (0, 0)];
        // Ties the line to the attacker first. The victim's true token, which the noise uses too,
        // then arrives on a connection that already speaks for somebody else.
        await Send(line, Frame(1002, names[0], "{}"));
        var granted = 0;

        for (var i = 0; i < _batches; i++)
        {
            // The answers are read meanwhile, or both sides would wait for each other once the line is full.
            var answered = ReadUntilPong(line);
            for (var n = 0; n < Batch; n++)
            {
                await Send(line, Noise(random, names, before));
            }
            await Send(line, Frame(1000, names[3], "{}"));
            // The time limit turns a server that no longer answers into a failed test instead of
            // one that hangs.
            granted += await answered.WaitAsync(TimeSpan.FromSeconds(30));
            // Who never listens is taken for gone after a while.
            await victim.Ask(new C_To_S_1000());
        }

        Assert.Equal(MessageJson.Write(before), MessageJson.Write(await victim.Profile()));
        // The lower bound shows that some of the noise gets past parsing and is carried out;
        // otherwise an unchanged victim would prove little.
        Assert.InRange(granted, _batches, _batches * Batch);
    }

    [Fact]
    public async Task Endless_message_ends_only_its_own_connection()
    {
        using var line = new ClientWebSocket();
        await line.ConnectAsync(running.Server.Address, CancellationToken.None);
        // 65,536 bytes without an end: the server has to give up on the size alone, since the
        // message is never completed.
        await line.SendAsync(new byte[1 << 16], WebSocketMessageType.Binary, endOfMessage: false, CancellationToken.None);
        var end = await line.ReceiveAsync(new byte[100], CancellationToken.None);
        Assert.Equal(WebSocketCloseStatus.MessageTooBig, end.CloseStatus);
        // Joining still works, so only the one connection has ended.
        using var player = await running.NewPlayer();
    }

    private static byte[] Noise(Random random, (int, int)[] names, in CustomUser victim)
    {
        // The attacker neither leaves nor logs in anew.
        var id = random.Next(10) == 0 ? random.Next() : random.Next(1002, 1102);
        // 1051 removes the account, which would end the attacker's part early.
        id = id == 1051 ? 1052 : id;
        var name = names[random.Next(names.Length)];
        switch (random.Next(5))
        {
            case 0:
                var bytes = new byte[random.Next(200)];
                random.NextBytes(bytes);
                return bytes;
            case 1:
                // Cuts a good frame anywhere from nothing at all to nine bytes into its body.
                return Frame(id, name, """{"cat":1,"value1":5}""")[..random.Next(MessageHead.Size + 10)];
            case 2:
                // Valid JSON in which the fields have the wrong types.
                return Frame(id, name, """{"cat":"one","value1":{},"id":[1],"crafts":7,"equip_ids":[null],"treasure":"x"}""");
            case 3:
                // Up to 199 open brackets, to try the parser with deep nesting.
                return Frame(id, name, new string('[', random.Next(200)));
            default:
                // Well formed, with things that belong to somebody else.
                int[] theirs = [victim.equip![0].id, victim.scratch![0].id, victim.statue![0].id];
                int[] numbers = [.. theirs, 0, -1, int.MaxValue, 2100, 6010, 1001, 3001, 4001, random.Next(10)];
                // Draws anew at each call, so the fields of one request get different numbers.
                string One() => numbers[random.Next(numbers.Length)].ToString();
                return Frame(id, name, $$"""
                    {"cat":{{random.Next(10)}},"id":{{One()}},"value1":{{One()}},"value2":{{One()}},"value3":"x","tid":{{One()}},
                    "item_id":{{One()}},"statue_id":{{One()}},"slot_id":{{random.Next(5)}},"hero_id":7001,"equip_ids":[{{One()}}],
                    "tower_tids":[{{One()}}],"battle_stage":{{One()}},"step":{{One()}},"treasure":[{{One()}}],"cur_score":{{One()}},"buff_reward":{{One()}},"apply_now":true,"crafts":[{"main_msg_id":{{One()}},"statue1_msg_id":{{One()}}}]}
                    """);
        }
    }

    /// <summary>
    /// The body of 1000 goes out as plain text, all others are encrypted.
    /// </summary>
    private static byte[] Frame(int id, (int UserId, int Token) name, string body) => MessageFrame.Write(
        new MessageHead { func_id = id, user_id = name.UserId, token = name.Token },
        id == 1000 ? Encoding.UTF8.GetBytes(body) : BrixLib.EncryptString(body));

    private static Task Send(ClientWebSocket line, byte[] frame) =>
        line.SendAsync(frame, WebSocketMessageType.Binary, endOfMessage: true, CancellationToken.None);

    /// <summary>Returns how many requests were granted before the answer to the ping.</summary>
    private static async Task<int> ReadUntilPong(ClientWebSocket line)
    {
        var buffer = new byte[1 << 16];
        var granted = 0;
        while (true)
        {
            // Takes one receive for one whole answer, so an answer has to fit into the buffer.
            var part = await line.ReceiveAsync(buffer, CancellationToken.None);
            Assert.NotEqual(WebSocketMessageType.Close, part.MessageType);
            var body = BrixLib.DecryptToString(buffer[MessageHead.Size..part.Count]);
            if (Helper.BytesToStruct<MessageHead>(buffer).func_id == 1000)
            {
                return granted;
            }
            // Relies on ret being the first field of the answer. The comma keeps 10 and the like
            // from counting as 1.
            granted += body.StartsWith("{\"ret\":1,") ? 1 : 0;
        }
    }
}
