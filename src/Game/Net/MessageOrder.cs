namespace Game;

/// <summary>Which questions wait for the answer to an earlier one. All others run side by side.</summary>
internal static class MessageOrder
{
    /// <summary>
    /// The first stores all that is worn in the set in use, the second puts on another set, the next four change what is worn, and the last
    /// fights with it. Out of order, a change would end up in a set for which it was not made.
    /// </summary>
    private static readonly int[] m_lineUp =
    [
        (int)EventName.Msg_LoadoutSave,
        (int)EventName.Msg_LoadoutSwitch,
        (int)EventName.Msg_InventoryChange,
        (int)EventName.Msg_HeroInfo,
        (int)EventName.Msg_StatueControll,
        (int)EventName.Msg_StatueCraft,
        (int)EventName.Msg_StartGame,
    ];

    public static bool MustWait(int funcID, int earlier) =>
        // An answer is known by its message id alone.
        funcID == earlier
        // A login decides in whose name everything else is asked.
        || earlier == (int)EventName.Msg_LoginResponse
        // Who asks for the profile says which battle he plays, so neither question overtakes the other.
        || (funcID, earlier) is ((int)EventName.Msg_GetUserData, (int)EventName.Msg_StartGame)
            or ((int)EventName.Msg_StartGame, (int)EventName.Msg_GetUserData)
        || (m_lineUp.Contains(funcID) && m_lineUp.Contains(earlier));
}
