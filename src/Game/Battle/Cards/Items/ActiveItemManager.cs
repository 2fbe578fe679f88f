/*
 * Listens for the events of played item cards and carries out their effects in the hero's name.
 * Init ties the events to the handlers, including those for curses and for triggered strikes.
 * Short effects pass straight on as a bullet, a buff or another event, while meteorites and geese
 * are made by Make as children of this manager's object and then live by their own components.
 * Those must get their Init right after Make, since it hands them the hero and their numbers.
 * Destroy clears away whatever still stands.
 */
using System.Numerics;

namespace Game;

/// <summary>
/// Does what item cards say once they are played, and what heroes can call from the sky. Meteors and geese stand below it until their
/// time is over.
/// </summary>
public sealed partial class ActiveItemManager : Manager<ActiveItemManager>
{
    /// <summary>
    /// The bomb card and the triggered meteor both fire this bullet.
    /// </summary>
    private const int Popcorn = 33;
    private const int MonsterSpeedBuff = 50100;

    /// <summary>
    /// Handlers stop when this is null. The error is logged here, so they need not log it again.
    /// </summary>
    private static UnitAttributes? Hero
    {
        get
        {
            if (RoleManager.Peek?.m_unit is { } unit)
            {
                return unit;
            }
            ZyLog.LogError(LogModule.Battle, "Hero unit not found");
            return null;
        }
    }

    public override void Init()
    {
        EventManager.addEvent<Vector2>(EventName.Game_Active_Shovel_Used,
            static point => EventManager.sendEvent(EventName.Tower_Remove_ByActiveItem, point), m_eventList);
        EventManager.addEvent<Vector2>(EventName.Game_Active_Pickaxe_Used,
            static point => EventManager.sendEvent(EventName.Tower_Clear_ByActiveItem, point), m_eventList);
        EventManager.addEvent<Vector2, float>(EventName.Game_Active_Bomb_Used, UseBomb, m_eventList);
        EventManager.addEvent<Vector2, float, float>(EventName.Game_Active_Madness_Potion_Used, UseMadnessPotion, m_eventList);
        // With one strike in all, the chance for further strikes is never rolled, so its value
        // here has no effect.
        EventManager.addEvent<Vector2, float, float>(EventName.Game_Active_FireBall_Used,
            (point, damage, stun) => UseFireBall(point, damage, stun, chance: 1, attackCount: 1), m_eventList);
        EventManager.addEvent<Vector2, float, float, float, float>(EventName.Game_Active_FireBall_Used2, UseFireBall, m_eventList);
        // The first number picks the look of the goose, from 0 to 3, and has to be a place in its
        // list of looks. These first two cards bring no boost, because aura and perKill stay 0.
        EventManager.addEvent<Vector2, float, float>(EventName.Game_Active_Thugs_Used,
            (point, seconds, speed) => UseThugs(0, point, seconds, speed), m_eventList);
        EventManager.addEvent<Vector2, float, float>(EventName.Game_Active_Thugs_Used2,
            (point, seconds, speed) => UseThugs(1, point, seconds, speed), m_eventList);
        EventManager.addEvent<Vector2, float, float, float, float>(EventName.Game_Active_Thugs_Used3,
            (point, seconds, speed, aura, perKill) => UseThugs(2, point, seconds, speed, aura, perKill), m_eventList);
        EventManager.addEvent<Vector2, float, float, float, float>(EventName.Game_Active_Thugs_Used4,
            (point, seconds, speed, aura, perKill) => UseThugs(3, point, seconds, speed, aura, perKill), m_eventList);
        ListenForCurses();
        ListenForStrikes();
    }

    public override void Destroy()
    {
        base.Destroy();
        // Takes the last child until none is left. The loop relies on a destroyed child leaving
        // Children at once; otherwise it would not end.
        while (Object.Children is [.., var last])
        {
            last.Destroy();
        }
    }

    /// <summary>Also while the hero is beaten.</summary>
    private static void UseBomb(Vector2 point, float damageMultiplier)
    {
        if (Hero is { } hero)
        {
            BulletManager.Instance.OpenFire(point, point, Popcorn, hero, floats: [damageMultiplier]);
        }
    }

    /// <summary>
    /// The potion works on the hero himself, wherever the card is dropped.
    /// </summary>
    private static void UseMadnessPotion(Vector2 point, float attackSpeed, float duration)
    {
        if (Hero is { } hero)
        {
            DurationAttackSpeedBuff buff = new("药水", BuffTargetType.Role, [attackSpeed, duration]);
            // The source group is set before the buff is handed over, so that the hero receives it
            // already grouped.
            buff.SetSourceGroup(ModifierSourceGroup.SpecialByBuffType);
            hero.AddBuff(buff);
        }
    }

    private void UseFireBall(Vector2 point, float damagePercent, float stunTime, float chance, float attackCount)
    {
        // The hero is checked first, so that no meteorite is made that nobody could strike with.
        if (Hero is { } hero && Make("Meteorite", point) is { } meteorite)
        {
            meteorite.Get<ActiveItemMeteorite>()!.Init(hero, damagePercent, stunTime, chance, attackCount);
        }
    }

    /// <summary>Calls a goose onto a free cell.</summary>
    /// <param name="look">Which one it is.</param>
    /// <param name="speedPercent">Beside the speed at which the hero shoots.</param>
    /// <param name="aura">Percent of attack for towers near it.</param>
    /// <param name="perKill">Percent of attack for everybody, each time that the hero beats somebody it has shot at.</param>
    private void UseThugs(int look, Vector2 point, float seconds, float speedPercent, float aura = 0, float perKill = 0)
    {
        if (Hero is not { } hero)
        {
            return;
        }
        var weapon = GameData.Instance.CurWeaponID;
        var bullet = WeaponManager.GetWeaponBullet(weapon);
        // All that can fail without touching the map is checked before the cell is taken, so these
        // early returns have nothing to give back.
        if (bullet == 0)
        {
            ZyLog.LogError(LogModule.Battle, $"Failed to get bullet ID for weapon {weapon}");
            return;
        }
        var map = TileMapHelper.Instance;
        // The goose stands in the middle of the cell, the same point that ItemAim shows and tests
        // while the card is held.
        var place = map.GetCellCenterWorld(map.WorldToCell(point));
        if (!map.TryOccupyActiveItemBuildGrid(place))
        {
            return;
        }
        if (Make("Thugs", place) is not { } made)
        {
            // No goose exists yet that could free the cell when it goes, so it is freed here. Once
            // made, the goose does it in OnDestroyed.
            map.ReleaseActiveItemBuildGrid(place);
            return;
        }
        var thugs = made.Get<ActiveItemThugs>()!;
        // A higher percentage means a shorter wait: if the hero shoots once a second, 200 gives
        // 0.5 seconds and 50 gives 2. The interval is worked out once, so later changes of the
        // hero's speed do not reach this goose.
        var interval = hero.AttackInterval / (speedPercent / 100);
        ZyLog.Log(LogModule.Tmp2, $"<color=cyan>Thugs Spawned: pos={place}, duration={seconds}s, speedPercent={speedPercent}%, "
            + $"heroInterval={hero.AttackInterval}, thugsInterval={interval}, bulletID={bullet}, attackRange={hero.AttackRange}, "
            + $"projectileRange={hero.ProjectileRange}</color>");
        thugs.Init(hero, bullet, seconds, interval, look);
        if (aura > 0 || perKill > 0)
        {
            thugs.Boost = new Thugs3Boost(hero, place, aura, perKill);
        }
    }

    private SceneObject? Make(string template, Vector2 place)
    {
        if (AssetBundleManager.Instance.LoadLocalAsset<Template>(AssetBundleName.Battle, template) is not { } found)
        {
            ZyLog.LogError(LogModule.Battle, $"{template} is missing");
            return null;
        }
        // Being a child of this manager's object is what lets Destroy find it.
        var made = found.Make(Object, active: true);
        made.WorldPosition = place;
        return made;
    }
}
