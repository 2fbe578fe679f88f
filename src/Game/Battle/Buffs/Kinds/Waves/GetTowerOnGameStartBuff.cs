namespace Game;

/// <summary>A battle begins with cards of a tower: the id of its row, and how many.</summary>
public sealed class GetTowerOnGameStartBuff(string explain, BuffTargetType targetType, float[] floats)
    : GameStartBuff(explain, targetType, floats)
{
    private readonly int _towerID = (int)floats[0];
    private readonly int _towerCount = (int)ValueAt(floats, 1);

    public override void OnGameStart()
    {
        for (var i = 0; i < _towerCount; i++)
        {
            EventManager.sendEvent(EventName.Buff_AddTower, _towerID);
        }
    }
}
