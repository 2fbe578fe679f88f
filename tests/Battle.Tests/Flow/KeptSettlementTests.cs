/*
 * Keeps a settlement, or writes a damaged one straight to the file, and then does what a login
 * does: sends it and waits for the outcome. Each outcome is noted as a word, so a test can compare
 * whole sequences. The scripted line notes which messages went out.
 */
using Game;
using MessageStruct;

namespace Battle.Tests;

/// <summary>The next login sends what is left of an unheard battle, but nothing that it finds there may keep the player out.</summary>
public sealed class KeptSettlementTests
{
    /// <summary>
    /// The 7 is the user id of the field's test account; the name must match the one under which
    /// settlements are kept.
    /// </summary>
    private const string FileName = "settlement-7.json";

    private readonly Field _field = new();
    private readonly List<EventName> _sent = [];
    private readonly List<string> _heard = [];
    private string? _answer = """{"ret":1}""";

    /// <summary>
    /// Reads the answer at the time of sending, so a test may still change it after the
    /// constructor.
    /// </summary>
    public KeptSettlementTests() => _field.Run.Line.Answer = message =>
    {
        _sent.Add(message);
        return _answer;
    };

    /// <summary>The last one is longer than any message may be.</summary>
    public static TheoryData<string> Damaged => ["{", "null", "{}", $$$"""{"Stage":{"battle_id":"{{{new string('x', 1 << 16)}}}"}}"""];

    /// <summary>What each try comes to, and at last whether another one would follow.</summary>
    [Theory]
    [InlineData("""{"ret":1}""", "settled, none")]
    [InlineData("""{"ret":0,"info":"No such battle"}""", "none, none")]
    [InlineData("""{"ret":-100,"info":"The disk is full"}""", "The disk is full, none")]
    [InlineData(null, "no answer, no answer")]
    public void Is_sent_until_the_server_has_said_what_it_makes_of_it(string? answer, string outcomes)
    {
        _answer = answer;
        KeptSettlement.Keep(new Settlement { Stage = new C_To_S_1008 { step = 3 } });
        // The first try removes the settlement if the server gave any answer, even a refusal. Only
        // silence leaves it for the second try.
        SendFirst();
        SendFirst();
        Assert.Equal(outcomes, string.Join(", ", _heard));
    }

    [Fact]
    public void Every_kind_of_battle_is_kept()
    {
        KeptSettlement.Keep(new Settlement { Resource = new C_To_S_1031 { battle_id = "gold" } });
        SendFirst();
        KeptSettlement.Keep(new Settlement { Challenge = new C_To_S_1032 { battle_id = "picnic" } });
        SendFirst();
        Assert.Equal([EventName.Msg_ResourceStageEndGame, EventName.Msg_ChallengetageEndGame], _sent);
    }

    [Theory]
    [MemberData(nameof(Damaged))]
    public void A_damaged_one_is_put_aside(string text)
    {
        Storage.Files.Write(FileName, text);
        SendFirst();
        Assert.Equal(["none"], _heard);
        Assert.Null(Storage.Files.Read(FileName));
    }

    [Fact]
    public void One_that_the_disk_does_not_give_back_is_left_alone()
    {
        var folder = Directory.CreateTempSubdirectory("kept-").FullName;
        // Needs a real folder, because files in memory cannot fail to be read.
        Storage.Open(new FolderFiles(folder));
        // Reading its beginning is an error of the device.
        File.CreateSymbolicLink(Path.Combine(folder, FileName), "/proc/self/mem");
        SendFirst();
        Assert.Equal(["none"], _heard);
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Runs the battle's steps until one of the callbacks has been heard, for 20 seconds at most.
    /// The count is taken before sending, since with nothing to send the callback may come at once.
    /// </summary>
    private void SendFirst()
    {
        var heard = _heard.Count;
        KeptSettlement.SendFirst(
            isSettled => _heard.Add(isSettled ? "settled" : "none"),
            failed: info => _heard.Add(info ?? "no answer"));
        for (var seconds = 0.0; _heard.Count == heard && seconds < 20; seconds += BattleRun.StepSeconds)
        {
            _field.Run.Step();
        }
    }
}
