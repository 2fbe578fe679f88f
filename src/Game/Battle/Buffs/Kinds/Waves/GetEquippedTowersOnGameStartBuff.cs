namespace Game;

/// <summary>A battle begins with a card of each tower that the player has brought.</summary>
public sealed class GetEquippedTowersOnGameStartBuff(string explain, BuffTargetType targetType, float[] floats)
    : GameStartBuff(explain, targetType, floats)
{
    public override void OnGameStart()
    {
        foreach (var type in GameData.Instance.GetUseTowers())
        {
            EventManager.sendEvent(EventName.Buff_AddTower, TowerManager.GetTowerID(type, 1));
        }
    }
}
