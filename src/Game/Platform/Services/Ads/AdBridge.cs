namespace Game;

/// <summary>Holds what plays the advertisements.</summary>
public static class AdBridge
{
    private static IAdBridge? s_impl;

    public static IAdBridge Instance => s_impl ??= new DefaultAdBridge();

    /// <param name="impl">Null puts the stand-in back, which rewards at once.</param>
    public static void SetImpl(IAdBridge? impl) => s_impl = impl;
}
