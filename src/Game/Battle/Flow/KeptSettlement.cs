using MessageStruct;

namespace Game;

/// <summary>
/// How the last battle ended, in the player's folder from before the server is told until it has answered: neither a lost line nor the
/// death of the program costs a victory. Each account has its own.
/// </summary>
public static class KeptSettlement
{
    /// <summary>No battle fills as much. The server would end the line instead of reading it, with each login anew.</summary>
    private const int TooLong = 1 << 15;

    private static string FileName => $"settlement-{GlobalData.Instance.myUid}.json";

    public static void Keep(Settlement settlement) => Try(() => Storage.Files.Write(FileName, MessageJson.Write(settlement)));

    public static void Forget() => Try(static () => Storage.Files.Delete(FileName));

    /// <summary>Sends what an earlier line or program has left. The server forgets that battle with what is asked next.</summary>
    /// <param name="then">Told whether a battle has been settled.</param>
    /// <param name="failed">Comes in its place when the server may take the settlement later, with the server's words if it has any.</param>
    public static void SendFirst(Action<bool> then, Action<string?> failed)
    {
        Settlement? kept = null;
        Try(() => kept = Storage.Files.ReadOrPutAside(FileName, Read));
        if (kept == null)
        {
            then(false);
            return;
        }
        kept.Send(
            answer =>
            {
                if (answer.Ret != Ret.ServerTrouble)
                {
                    Forget();
                }
                else if (!kept.HadTrouble)
                {
                    Keep(kept with { HadTrouble = true });
                    failed(answer.Info);
                    return;
                }
                // Trouble with this settlement alone would never end. Trouble with the disk also keeps the server from forgetting the battle.
                then(answer.Ret == 1);
            },
            lost: () => failed(null));
    }

    private static Settlement? Read(string text) =>
        text.Length < TooLong && MessageJson.Read<Settlement>(text) is { FuncID: not 0 } whole ? whole : null;

    // Battle and login go on without the disk, only less safely.
    private static void Try(Action use)
    {
        try
        {
            use();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            ZyLog.LogError(LogModule.Battle, $"[BattleEnd] The disk does not keep the settlement: {error.Message}");
        }
    }
}
