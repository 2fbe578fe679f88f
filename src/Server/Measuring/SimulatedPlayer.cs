using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using MessageStruct;
using Tables;

namespace Server;

/// <summary>Speaks to a server as a client does, one request at a time. For measurements and tests.</summary>
public sealed class SimulatedPlayer : IDisposable
{
    private readonly ClientWebSocket _socket = new();
    private readonly List<(int Id, byte[] Body)> _pushes = [];
    private byte[] _buffer = new byte[1 << 16];

    public int UserId { get; set; }

    public int Token { get; set; }

    /// <summary>Nothing for clients that do not say.</summary>
    public LanguageType? Language { get; set; }

    /// <summary>When the next requests were made, in Unix milliseconds. Requests that come again say the same.</summary>
    public long AsksAt { get; set; }

    /// <param name="from">Which of this computer's own addresses to come from: servers let in only so many from each.</param>
    public static async Task<SimulatedPlayer> Connect(Uri server, IPAddress? from = null)
    {
        var player = new SimulatedPlayer();
        using var handler = new SocketsHttpHandler { ConnectCallback = (context, stop) => Open(context.DnsEndPoint, from, stop) };
        await player._socket.ConnectAsync(server, new HttpMessageInvoker(handler), CancellationToken.None);
        return player;
    }

    /// <summary>Connects and logs in as the guest on this device.</summary>
    public static async Task<SimulatedPlayer> Enter(Uri server, string device, IPAddress? from = null)
    {
        var player = await Connect(server, from);
        await player.LogIn(new C_To_S_1001 { uuid = device });
        return player;
    }

    public async Task<S_To_C_1001> LogIn(C_To_S_1001 request)
    {
        var reply = await Ask(request);
        if (reply.ret == LoginRet.Success)
        {
            UserId = reply.user_id;
            Token = reply.token;
        }
        return reply;
    }

    /// <summary>The profile as the server has it.</summary>
    public async Task<CustomUser> Profile() => (await Ask(new C_To_S_1002())).user!.Value;

    /// <summary>Sends a request and waits for its reply. Pushes that arrive before it are kept.</summary>
    public Task<TReply> Ask<TReply>(IRequest<TReply> request)
        where TReply : struct => Ask<TReply>(MessageCatalogue.IdOf<TReply>(), request);

    /// <summary>The same with any record under any id.</summary>
    public async Task<TReply> Ask<TReply>(int id, object request)
    {
        await Send(id, request);
        while (true)
        {
            var (received, body) = await Receive();
            if (received == id)
            {
                return MessageJson.Read<TReply>(body)!;
            }
            _pushes.Add((received, body));
        }
    }

    /// <summary>The next push of this kind. Others are kept.</summary>
    public async Task<T> NextPush<T>()
    {
        int index;
        while ((index = _pushes.FindIndex(push => push.Id == MessageCatalogue.IdOf<T>())) < 0)
        {
            _pushes.Add(await Receive());
        }
        var body = _pushes[index].Body;
        _pushes.RemoveAt(index);
        return MessageJson.Read<T>(body)!;
    }

    /// <summary>Drops the pushes that came so far.</summary>
    public void ForgetPushes() => _pushes.Clear();

    public Task Send(int id, object request)
    {
        var body = MessageJson.WriteUtf8(request);
        if (id != 1000)
        {
            BrixLib.Apply(body);
        }
        var head = new MessageHead { func_id = id, user_id = UserId, token = Token, send_time = AsksAt, hold_1 = (byte)(Language + 1 ?? 0) };
        return Send(MessageFrame.Write(head, body));
    }

    /// <summary>Sends any bytes as one message.</summary>
    public Task Send(byte[] frame) =>
        _socket.SendAsync(frame, WebSocketMessageType.Binary, endOfMessage: true, CancellationToken.None);

    public void Dispose() => _socket.Dispose();

    private static async ValueTask<Stream> Open(EndPoint server, IPAddress? from, CancellationToken stop)
    {
        var line = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        if (from is not null)
        {
            line.Bind(new IPEndPoint(from, 0));
        }
        await line.ConnectAsync(server, stop);
        return new NetworkStream(line, ownsSocket: true);
    }

    private async Task<(int Id, byte[] Body)> Receive()
    {
        var length = 0;
        while (true)
        {
            var part = await _socket.ReceiveAsync(_buffer.AsMemory(length), CancellationToken.None);
            length += part.Count;
            if (part.MessageType == WebSocketMessageType.Close)
            {
                throw new WebSocketException("The server has hung up.");
            }
            if (part.EndOfMessage)
            {
                var body = _buffer.AsSpan(MessageHead.Size..length);
                BrixLib.Apply(body);
                return (Helper.BytesToStruct<MessageHead>(_buffer).func_id, body.ToArray());
            }
            if (length == _buffer.Length)
            {
                Array.Resize(ref _buffer, length * 2);
            }
        }
    }
}
