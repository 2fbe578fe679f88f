namespace Game;

/// <summary>Holds the sign-in with accounts of the platform.</summary>
public static class LoginBridge
{
    private static ILoginBridge? s_impl;

    public static ILoginBridge Instance => s_impl ??= new DefaultLoginBridge();

    /// <param name="impl">Null puts the stand-in back, which refuses politely.</param>
    public static void SetImpl(ILoginBridge? impl) => s_impl = impl;
}
