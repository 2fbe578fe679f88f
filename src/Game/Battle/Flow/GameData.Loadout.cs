namespace Game;

// What the player brings along: towers, hero and weapon, and buffs made of all he wears. Changes made meanwhile reach the next battle.
public sealed partial class GameData
{
    private readonly List<GameDataTower> m_useTowerList = [];

    // Units get copies, so that boosts which join others of their kind do it there, and none is lost.
    private readonly List<BuffBase> m_itemBuffs = [];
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
        [.. m_itemBuffs.Where(buff => buff.IsMeantFor(type)).Select(static buff =>
            CsvConfigManager.GetConfig<CsvBuff>((int)buff.CsvID) is null ? buff : BuffManager.CopyBuffStatic(buff)!)];

    /// <summary>The attack points that worn things give units of a kind.</summary>
    public float GetInventroyAttackBase(BuffTargetType type) => SumOfWorn<IAttackBaseStat>(type, static buff => buff.AttackBase());

    /// <summary>By which fraction worn things raise the attack of units of a kind.</summary>
    public float GetInventroyAttackModifiers(BuffTargetType type) => SumOfWorn<IAttackModifier>(type, static buff => buff.ModifyAttack());

    private float SumOfWorn<T>(BuffTargetType type, Func<T, float> valueOf) =>
        m_itemBuffs.Where(buff => buff.IsMeantFor(type)).OfType<T>().Sum(valueOf);

    private void InitLoadout()
    {
        var inventory = InventoryManager.Instance;
        m_accountLevel = UserManager.Current?.GetLevel() ?? 1;
        m_itemBuffs.Clear();
        m_useTowerList.Clear();
        m_useTowerList.AddRange(inventory.GetUseTowers().Where(tower => !tower.Empty).Select(tower => new GameDataTower(tower.ItemID, tower.level)));
        var weapon = inventory.GetWeapon();
        (CurWeaponID, CurWeaponAtkType) = (weapon?.ID ?? 0, weapon?.WeaponAtkType ?? 0);
        m_itemBuffs.AddRange(inventory.GetEquipent().SelectMany(static piece => LoadoutBuffs.Of(piece)));
        m_itemBuffs.AddRange(LoadoutBuffs.Of(inventory.GetEquipmentStatue()));
    }
}
