namespace Server;

/// <summary>
/// Ends a message: nothing that it changed stays, the reply carries <paramref name="ret"/>, and the player reads the text with this key.
/// </summary>
internal sealed class Refusal(string text, int ret = 0) : Exception(text)
{
    public int Ret => ret;
}
