namespace Engine;

/// <summary>Decides where the game may connect to: anywhere by a secure line, and to this computer by a plain one.</summary>
internal static class WebAddress
{
    public static Uri Check(string text)
    {
        var address = new Uri(text);
        if (address.Scheme is not ("wss" or "https") && !address.IsLoopback)
        {
            throw new InvalidOperationException($"A connection to {address.Host} must be secure ({address.Scheme}s:).");
        }
        return address;
    }
}
