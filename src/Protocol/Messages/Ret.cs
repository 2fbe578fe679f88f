namespace MessageStruct;

/// <summary>What <c>ret</c> says in replies of every kind. Success is 1, a refusal 0; some messages have more codes of their own.</summary>
public static class Ret
{
    /// <summary>
    /// The server could not do it for a reason of its own, and its words say which. Nothing has changed, and the same request may succeed
    /// later. No message gives this number a meaning of its own.
    /// </summary>
    public const int ServerTrouble = -100;

    /// <summary>For replies of whatever kind.</summary>
    public static int Of<TReply>(TReply reply)
        where TReply : struct => (int)typeof(TReply).GetField("ret")!.GetValue(reply)!;
}
