using System.Runtime.InteropServices;

namespace MessageStruct;

/// <summary>The 48 bytes before every message body, in this order and without gaps.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
public struct MessageHead
{
    public const int Size = 48;

    public byte head_pad;
    public byte content;
    public int msg_id;
    public int user_id;
    public int token;
    public long key;

    /// <summary>Unix time in milliseconds at which the head was made.</summary>
    public long send_time;

    /// <summary>The id of the message.</summary>
    public int func_id;

    /// <summary>The language in which the player wants to be answered: its number and 1. 0 does not say.</summary>
    public byte hold_1;
    public byte hold_2;
    public byte hold_3;
    public byte hold_4;
    public int hold_5;
    public int size;
    public byte check;
    public byte end_pad;

    /// <summary>Makes the head of a request in the name of <see cref="Sender"/>.</summary>
    public MessageHead(int funcid)
    {
        (user_id, token, send_time) = Sender();
        func_id = funcid;
    }

    /// <summary>Tells who sends and when (Unix milliseconds). The game puts its account and its clock here at start-up.</summary>
    public static Func<(int UserId, int Token, long Now)> Sender { get; set; } =
        () => (0, 0, DateTimeOffset.UtcNow.ToUnixTimeMilliseconds());
}
