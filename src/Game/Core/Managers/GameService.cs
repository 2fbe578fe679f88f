namespace Game;

/// <summary>Services that are no components: the running game has one of each, which comes with its first use.</summary>
internal static class GameService<T>
    where T : class
{
    private static T? s_known;
    private static int s_game;

    public static T Get(Func<T> make)
    {
        if (s_known == null || s_game != FreshStart.Game)
        {
            (s_known, s_game) = (make(), FreshStart.Game);
        }
        return s_known;
    }
}
