namespace Game;

/// <summary>Digs up a pickaxe now and then, and one more whenever it reaches a level above the first.</summary>
public sealed class TowerMine : ProducingTower
{
    protected override float StartCD => 120;

    protected override void ProductedItem()
    {
        ShowGift();
        EventManager.sendEvent(EventName.Buff_AddCard, (int)ActiveItemID.Pickaxe);
    }

    protected override void OnTowerUpLevel(int oldLv, int newLv, CsvTower newConfig)
    {
        if (newLv > 1)
        {
            ProductedItem();
        }
    }
}
