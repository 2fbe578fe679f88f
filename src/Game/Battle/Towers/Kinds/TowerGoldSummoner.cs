namespace Game;

/// <summary>A hen that monsters with gold come to.</summary>
public sealed class TowerGoldSummoner : TowerBase
{
    /// <summary>Forgets what all of them know together.</summary>
    public static void ResetGlobalState() => ZyLog.Log(LogModule.Tower, "[GoldGlobalState] reset");
}
