namespace Game;

/// <summary>Holds the platform's store.</summary>
public static class IapBridge
{
    private static IIapBridge? s_impl;

    public static IIapBridge Instance => s_impl ??= new DefaultIapBridge();

    /// <param name="impl">Null puts the stand-in back, which sells nothing.</param>
    public static void SetImpl(IIapBridge? impl) => s_impl = impl;
}
