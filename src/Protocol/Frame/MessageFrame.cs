using System.Buffers.Binary;

namespace MessageStruct;

/// <summary>One message on the line: the head, then the body up to the end.</summary>
public static class MessageFrame
{
    public static byte[] Write(in MessageHead head, ReadOnlySpan<byte> body)
    {
        var frame = new byte[MessageHead.Size + body.Length];
        WriteHead(head, frame);
        body.CopyTo(frame.AsSpan(MessageHead.Size));
        return frame;
    }

    /// <exception cref="ArgumentException">The frame is shorter than a head.</exception>
    public static MessageHead ReadHead(ReadOnlySpan<byte> frame)
    {
        if (frame.Length < MessageHead.Size)
        {
            throw new ArgumentException("Data length is insufficient for the target struct.");
        }
        return new MessageHead
        {
            head_pad = frame[0],
            content = frame[1],
            msg_id = BinaryPrimitives.ReadInt32LittleEndian(frame[2..]),
            user_id = BinaryPrimitives.ReadInt32LittleEndian(frame[6..]),
            token = BinaryPrimitives.ReadInt32LittleEndian(frame[10..]),
            key = BinaryPrimitives.ReadInt64LittleEndian(frame[14..]),
            send_time = BinaryPrimitives.ReadInt64LittleEndian(frame[22..]),
            func_id = BinaryPrimitives.ReadInt32LittleEndian(frame[30..]),
            hold_1 = frame[34],
            hold_2 = frame[35],
            hold_3 = frame[36],
            hold_4 = frame[37],
            hold_5 = BinaryPrimitives.ReadInt32LittleEndian(frame[38..]),
            size = BinaryPrimitives.ReadInt32LittleEndian(frame[42..]),
            check = frame[46],
            end_pad = frame[47],
        };
    }

    private static void WriteHead(in MessageHead head, Span<byte> frame)
    {
        frame[0] = head.head_pad;
        frame[1] = head.content;
        BinaryPrimitives.WriteInt32LittleEndian(frame[2..], head.msg_id);
        BinaryPrimitives.WriteInt32LittleEndian(frame[6..], head.user_id);
        BinaryPrimitives.WriteInt32LittleEndian(frame[10..], head.token);
        BinaryPrimitives.WriteInt64LittleEndian(frame[14..], head.key);
        BinaryPrimitives.WriteInt64LittleEndian(frame[22..], head.send_time);
        BinaryPrimitives.WriteInt32LittleEndian(frame[30..], head.func_id);
        frame[34] = head.hold_1;
        frame[35] = head.hold_2;
        frame[36] = head.hold_3;
        frame[37] = head.hold_4;
        BinaryPrimitives.WriteInt32LittleEndian(frame[38..], head.hold_5);
        BinaryPrimitives.WriteInt32LittleEndian(frame[42..], head.size);
        frame[46] = head.check;
        frame[47] = head.end_pad;
    }
}
