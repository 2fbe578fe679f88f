/*
 * Checks the event upload of DotSystem end to end, against an HTTP server on the loopback address
 * and a clock that moves only by hand. A test queues events with Track, moves the time with Pass,
 * and waits with WaitForQueue or RunUntil because the upload finishes asynchronously. The server's
 * handler decrypts each body into _uploads, where the tests look at it. _reply and _status choose
 * the server's answer and are read anew for each request, so a test can change them on the way.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using Engine.Tests;
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class DotSystemTests : IDisposable
{
    private const string QueueFile = "dot_events_queue.json";

    private readonly LoopbackServer _server = new();
    /// <summary>
    /// Field initialisers run before the constructor body, so the reset comes before the settings
    /// made there and can't wipe them out.
    /// </summary>
    private readonly ManualTime _time = StaticServices.Reset();
    private readonly List<(Dictionary<string, string?> Headers, string Body)> _uploads = [];
    private string _reply = """{"code":1}""";
    private int _status = 200;

    public DotSystemTests()
    {
        // Without this agreement DotSystem sends nothing, and all tests that wait for an upload
        // would time out.
        Storage.Preferences.Set(UIPrivacyAgreement.AgreedKey, 1);
        GlobalData.Instance.baseUrlDot = $"http://127.0.0.1:{_server.Port}";
        _server.OnRequest = async context =>
        {
            MemoryStream body = new();
            await context.Request.InputStream.CopyToAsync(body);
            // The reply is taken before the upload is recorded. A test that waits for the recorded
            // upload can therefore change _reply without touching the answer to that same request.
            var reply = BrixLib.EncryptString(_reply);
            var sent = context.Request.Headers;
            var headers = sent.AllKeys.ToDictionary(name => name!, name => sent[name]);
            // The path is kept among the headers, so that one dictionary holds all that is checked
            // besides the body.
            headers["path"] = context.Request.RawUrl;
            lock (_uploads)
            {
                _uploads.Add((headers, BrixLib.DecryptToString(body.ToArray())));
            }
            context.Response.StatusCode = _status;
            await context.Response.OutputStream.WriteAsync(reply);
        };
    }

    public void Dispose() => _server.Dispose();

    private static void Track(int count)
    {
        for (var i = 0; i < count; i++)
        {
            DotSystem.Track("step", i.ToString());
        }
    }

    private void Pass(double seconds)
    {
        // Advancing only moves the clock; the frame after it lets the timers see the new time.
        _time.Advance(seconds);
        World.Current.Frame(null);
    }

    private static void WaitForQueue(int count) => StaticServices.RunUntil(() => DotSystem.Instance.GetQueueCount() == count, $"a queue of {count}");

    [Fact]
    public void Twenty_events_go_out_at_once_and_the_rest_after_15_seconds()
    {
        DotSystem.Instance.SetUser("7");
        Track(19);
        Pass(1);
        Assert.Empty(_uploads);
        // 19 and 6 make 25 events: a batch of 20 leaves as soon as it is full, and 5 stay behind.
        Track(6);
        WaitForQueue(5);
        // With the second from before, this makes 15 in all, which is when an incomplete batch
        // goes out.
        Pass(14);
        WaitForQueue(0);

        var first = JsonNode.Parse(_uploads[0].Body)!;
        Assert.Equal(["app", "user", "device", "events"], first.AsObject().Select(member => member.Key));
        Assert.Equal(("skerra", "7"), ((string)first["app"]!["app_id"]!, (string)first["user"]!["user_id"]!));
        Assert.Equal(20, first["events"]!.AsArray().Count);
        var last = JsonNode.Parse(_uploads[1].Body)!["events"]!.AsArray()[^1]!;
        // The sequence number runs on over both batches, up to 25, while the second Track counted
        // from 0 again and ended at "5". A parameter that was not given arrives as an empty text,
        // not as null.
        Assert.Equal((25, "5", ""), ((int)last["event_seq"]!, (string)last["properties"]!["param1"]!, (string)last["properties"]!["param5"]!));
        Assert.Equal(("/lqapi/dot", "10020"), (_uploads[0].Headers["path"], _uploads[0].Headers["func"]));
        Assert.DoesNotContain("X-Signature", _uploads[0].Headers.Keys);
    }

    [Fact]
    public void A_pause_collects_events_until_it_ends()
    {
        DotSystem.PauseAutoUpload();
        Track(20);
        // Both reasons for an upload are now met, 20 events and more than 15 seconds, and still
        // nothing may leave.
        Pass(16);
        Pass(1);
        Assert.Equal(20, DotSystem.Instance.GetQueueCount());
        DotSystem.ResumeAutoUpload(flushImmediately: true);
        WaitForQueue(0);
        Assert.Single(_uploads);
    }

    [Fact]
    public void Nothing_is_sent_before_the_player_has_agreed()
    {
        Storage.Preferences.Delete(UIPrivacyAgreement.AgreedKey);
        DotSystem.Track("before");
        DotSystem.Instance.Flush();
        Storage.Preferences.Set(UIPrivacyAgreement.AgreedKey, 1);
        DotSystem.Track("after");
        DotSystem.Instance.Flush();
        WaitForQueue(0);
        // A single upload shows that the first Flush sent nothing, even though an event had been
        // tracked.
        Assert.Contains("after", Assert.Single(_uploads).Body);
    }

    [Fact]
    public void After_each_failure_the_next_try_waits_twice_as_long()
    {
        var failures = 0;
        // A failed upload leaves the queue as it was, so the queue can't tell when the try is
        // over. The log line does.
        Log.Write = (_, text, _) => failures += text.Contains("DotSystem upload failed") ? 1 : 0;
        _status = 500;
        Track(1);
        DotSystem.Instance.Flush();
        StaticServices.RunUntil(() => failures == 1);
        // Each round flushes 0.1 seconds too early, which must do nothing, and again 0.1 seconds
        // after the wait is over, which must fail once more and double the wait.
        foreach (var wait in (double[])[2, 4, 8])
        {
            var before = failures;
            Pass(wait - 0.1);
            DotSystem.Instance.Flush();
            Pass(0.2);
            DotSystem.Instance.Flush();
            StaticServices.RunUntil(() => failures == before + 1);
        }
        long[] times = [.. _uploads.Select(upload => long.Parse(upload.Headers["X-Client-Timestamp"]!))];
        // The time stamps come from the manual clock and are exact: a wait of 2 seconds is passed
        // as 1.9 + 0.2, which gives 2100 milliseconds.
        Assert.Equal([2100, 4100, 8100], times.Zip(times[1..], (earlier, later) => later - earlier));
    }

    [Fact]
    public void A_batch_stays_until_the_server_has_taken_it()
    {
        // The status is still 200 here, but a code of 0 in the body counts as a refusal and keeps
        // the batch in the queue.
        _reply = """{"code":0}""";
        Track(1);
        DotSystem.Instance.Flush();
        StaticServices.RunUntil(() => _uploads.Count == 1);
        // An empty reply is as good as a friendly one.
        _reply = "";
        StaticServices.RunUntil(() =>
        {
            // A refusal also starts a wait, so time has to pass before a Flush has an effect
            // again.
            Pass(1);
            DotSystem.Instance.Flush();
            return DotSystem.Instance.GetQueueCount() == 0;
        });
        Assert.Equal(2, _uploads.Count);
    }

    [Fact]
    public void Events_outlive_the_program_and_the_oldest_make_room()
    {
        // The large batch size keeps 1001 events from being uploaded by their number, so they stay
        // in the queue.
        DotSystem.Instance.Initialize(new DotSystemConfig { MaxBatchCount = 2000 }, null);
        Track(1001);
        World.Current.NotifyQuitting();
        var stored = MessageJson.Read<DotQueueStore>(Storage.Files.Read(QueueFile)!)!;
        // Quitting adds app_close as event 1002. The store holds 1000, so the two oldest, "0" and
        // "1", are gone and "2" comes first.
        Assert.Equal((1000, "2", "app_close"), (stored.events.Count, stored.events[0].param1, stored.events[^1].event_name));

        // The new World stands for the next start of the program, whose DotSystem has to find the
        // stored events again.
        _ = new World(new ManualTime());
        Assert.Equal(1000, DotSystem.Instance.GetQueueCount());
    }

    [Theory]
    [InlineData("{")]
    [InlineData("null")]
    [InlineData("""{"events":null}""")]
    [InlineData("""{"events":[null]}""")]
    public void A_damaged_file_costs_the_old_events_only(string text)
    {
        // The file has to be there before the test's first use of DotSystem, or the damaged text
        // would not be what it loads.
        Storage.Files.Write(QueueFile, text);
        Track(1);
        DotSystem.Instance.Flush();
        WaitForQueue(0);
    }

    [Fact]
    public void A_secret_signs_body_and_time()
    {
        DotSystem.Instance.Initialize(new DotSystemConfig { SignatureSecret = "key" }, "1");
        Track(1);
        DotSystem.Instance.Flush();
        WaitForQueue(0);
        (var headers, var body) = _uploads[0];
        // The signature covers the body as it was before encryption, followed directly by the time
        // stamp, and is written as lower-case hex.
        var expected = HMACSHA256.HashData("key"u8, Encoding.UTF8.GetBytes(body + headers["X-Client-Timestamp"]));
        Assert.Equal(Convert.ToHexStringLower(expected), headers["X-Signature"]);
    }
}
