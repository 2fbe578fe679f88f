namespace MessageStruct;

/// <summary>One message on the line: the head, then the body up to the end.</summary>
public static class MessageFrame
{
    public static byte[] Write(in MessageHead head, ReadOnlySpan<byte> body) => [.. Helper.StructToBytes(head), .. body];
}
