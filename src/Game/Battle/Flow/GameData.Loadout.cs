namespace Game;

// What the player brings along: towers, hero and weapon, and buffs made of all he wears. Changes made meanwhile reach the next battle.
public sealed partial class GameData
{
    private readonly List<GameDataTower> m_useTowerList = [];
    private BuffController m_itemBuffController = null!;
    private int m_accountLevel = 1;

    public int CurWeaponID { get; private set; }

    /// <summary>1 strikes, 2 shoots, 0 is no weapon.</summary>
    public int CurWeaponAtkType { get; private set; }

    public int GetAccountLevel() => m_accountLevel;

    public TowerType[] GetUseTowers() => [.. m_useTowerList.Select(tower => tower.Type)];

    /// <summary>1 for a kind that the player has not brought.</summary>
    public int GetExternalTowerLevel(TowerType type) => m_useTowerList.Find(tower => tower.Type == type) is { ItemID: > 0 } tower ? tower.Level : 1;

    public bool IsUnlockTowerBuff(CsvBuff row) =>
        m_useTowerList.Exists(tower => tower.Type == (TowerType)row.TowerType && tower.Level >= row.TowerLevel);

    /// <summary>For a new unit. Those without a row of their own keep nothing of their bearer and are shared by all.</summary>
    public List<BuffBase> GetInventroyModifiers(BuffTargetType type) =>
        [.. m_itemBuffController.GetBuffs(type).Select(buff =>
            CsvConfigManager.GetConfig<CsvBuff>((int)buff.CsvID) is null ? buff : BuffManager.CopyBuffStatic(buff)!)];

    public float GetInventroyAttackBase(BuffTargetType type) => m_itemBuffController.GetAttackBase(type);

    public float GetInventroyAttackModifiers(BuffTargetType type) => m_itemBuffController.GetAttackModifiers(type);

    private void InitLoadout()
    {
        var inventory = InventoryManager.Instance;
        m_accountLevel = UserManager.Current?.GetLevel() ?? 1;
        m_itemBuffController = new BuffController(BuffTargetType.Other, false);
        m_useTowerList.Clear();
        m_useTowerList.AddRange(inventory.GetUseTowers().Where(tower => !tower.Empty).Select(tower => new GameDataTower(tower.ItemID, tower.level)));
        var weapon = inventory.GetWeapon();
        (CurWeaponID, CurWeaponAtkType) = (weapon?.ID ?? 0, weapon?.WeaponAtkType ?? 0);
        foreach (var buff in inventory.GetEquipent().SelectMany(static piece => LoadoutBuffs.Of(piece)).Concat(LoadoutBuffs.Of(inventory.GetEquipmentStatue())))
        {
            m_itemBuffController.AddBuff(buff);
        }
    }
}
