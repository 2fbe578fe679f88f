using System.Net.WebSockets;
using MessageStruct;

namespace Server;

/// <summary>Speaks to a server as a client does, one request at a time. For measurements and tests.</summary>
public sealed class SimulatedPlayer : IDisposable
{
    private readonly ClientWebSocket _socket = new();
    private readonly Queue<(int Id, byte[] Body)> _pushes = [];
    private byte[] _buffer = new byte[1 << 16];

    public int UserId { get; set; }

    public int Token { get; set; }

    public static async Task<SimulatedPlayer> Connect(Uri server)
    {
        var player = new SimulatedPlayer();
        await player._socket.ConnectAsync(server, CancellationToken.None);
        return player;
    }

    /// <summary>Connects and logs in as the guest on this device.</summary>
    public static async Task<SimulatedPlayer> Enter(Uri server, string device)
    {
        var player = await Connect(server);
        await player.LogIn(new C_To_S_1001 { uuid = device });
        return player;
    }

    public async Task<S_To_C_1001> LogIn(C_To_S_1001 request)
    {
        var reply = await Ask<C_To_S_1001, S_To_C_1001>(1001, request);
        if (reply.ret == LoginRet.Success)
        {
            UserId = reply.user_id;
            Token = reply.token;
        }
        return reply;
    }

    /// <summary>The profile as the server has it.</summary>
    public async Task<CustomUser> Profile() => (await Ask<C_To_S_1002, S_To_C_1002>(1002, default)).user!.Value;

    /// <summary>Sends a request and waits for its reply. Pushes that arrive before it are kept.</summary>
    public async Task<TReply> Ask<TRequest, TReply>(int id, TRequest request)
    {
        await Send(id, request);
        while (true)
        {
            var (received, body) = await Receive();
            if (received == id)
            {
                return MessageJson.Read<TReply>(body)!;
            }
            _pushes.Enqueue((received, body));
        }
    }

    /// <summary>The next push, which must have this id.</summary>
    public async Task<T> NextPush<T>(int id)
    {
        var (received, body) = _pushes.TryDequeue(out var kept) ? kept : await Receive();
        return received == id
            ? MessageJson.Read<T>(body)!
            : throw new InvalidOperationException($"Message {received} came in place of {id}.");
    }

    public Task Send<T>(int id, T request)
    {
        var body = MessageJson.WriteUtf8(request);
        if (id != 1000)
        {
            BrixLib.Apply(body);
        }
        return Send(MessageFrame.Write(new MessageHead { func_id = id, user_id = UserId, token = Token }, body));
    }

    /// <summary>Sends any bytes as one message.</summary>
    public Task Send(byte[] frame) =>
        _socket.SendAsync(frame, WebSocketMessageType.Binary, endOfMessage: true, CancellationToken.None);

    public void Dispose() => _socket.Dispose();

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
