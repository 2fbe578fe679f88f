namespace Game;

/// <summary>Holds the platform's statistics.</summary>
public static class StatsBridge
{
    private static IStatsBridge? s_impl;

    public static IStatsBridge Instance => s_impl ??= new DefaultStatsBridge();

    /// <param name="impl">Null puts the stand-in back, which only writes to the log.</param>
    public static void SetImpl(IStatsBridge? impl) => s_impl = impl;
}
