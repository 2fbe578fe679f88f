/*
 * Reads what a unit can do and what its hits, falls and pickaxes lead to, each as one number for
 * the lines of All. The hit measures let the board put a monster near the unit, strike it and then
 * read damage, health or debuffs, either at once or added up over some seconds of battle. When a
 * side condition fails, such as a far monster that burns too, the result is NaN, which equals no
 * expected value. BlowOf, PaceOf and Cooldown set the base stat that they read and leave it set.
 */
using System.Numerics;
using Game;
using static Battle.Tests.BuffBoard;

namespace Battle.Tests;

// How to measure what fighters can do, and what comes of their hits.
internal static partial class BuffTrials
{
    private static double AttackOf(UnitAttributes unit) => unit.Attack.ToDoubleClamped();

    private static double HealthOf(UnitAttributes unit) => unit.MaxHealthBig.ToDoubleClamped();

    private static double BlowOf(UnitAttributes monster)
    {
        // OfBasic calls this for the monster and for its plain counterpart, so both start from the
        // same million and the base cancels out of the ratio.
        monster.GetBaseStats().Attack = BigNumber.FromDouble(1e6);
        return AttackOf(monster);
    }

    private static double PaceOf(UnitAttributes monster)
    {
        // Here they all stand.
        monster.GetBaseStats().MoveSpeed = 1;
        return monster.MoveSpeed;
    }

    // Compared with the same fighter on his first level, without gear and talents.
    private static double OfBasic(UnitAttributes unit, Func<UnitAttributes, double> value)
    {
        UnitAttributes basic = new();
        basic.SetBaseStats(unit.GetBaseStats());
        basic.SetBonusStats(unit.m_bonusStats);
        // The modifier is a fraction and the setter takes hundredths. Rounding matters because a
        // product such as 0.29 * 100 can end just below 29, which the cast alone would cut to 28.
        basic.SetAccountLevelModifier((int)Math.Round(unit.AccountLevelModifier * 100));
        basic.EnsureBuffController(BuffTargetType.Other, listenToEvents: false);
        basic.EnsureDebuffController(BuffTargetType.Other, listenToEvents: false);
        return value(unit) / value(basic);
    }

    private static double ColdOf(UnitAttributes unit) => unit.GetBuffController().GetSlowModifier(0);

    private static double StunAfterHit(BuffBoard board, UnitAttributes unit) =>
        AfterHit(board, unit, static debuffs => debuffs.GetIsStun() ? 1 : 0);

    private static double InFire(UnitAttributes unit, Func<UnitAttributes, double> value) => In(ElementalTowerElement.Fire, unit, value);

    private static double InIce(UnitAttributes unit, Func<UnitAttributes, double> value) => In(ElementalTowerElement.Ice, unit, value);

    private static double In(ElementalTowerElement element, UnitAttributes unit, Func<UnitAttributes, double> value)
    {
        // The element stays switched after the reading, so each reading has to set its own first.
        unit.GetBuffController().SwitchElement(element);
        return value(unit);
    }

    private static void TakeUnseen(int boosts) =>
        EventManager.sendEvent(EventName.Game_OnSpecialBuffSelectedEnd, Enumerable.Range(0, boosts).Select(static _ => Nothing()).ToList());

    private static double GrowthAfterUnseenPicks(BuffBoard board, UnitAttributes unit)
    {
        var before = AttackOf(unit);
        TakeUnseen(1);
        TakeUnseen(2);
        var growth = AttackOf(unit) / before;
        // Row 20014 goes only after the growth is read, and it has to go, or it would raise the
        // attack for whatever is measured next.
        Forget(board, TowerType.Empty, 20014);
        return growth;
    }

    private static Func<BuffBoard, UnitAttributes, double> Sum<T>(Func<T, double> valueOf) where T : class =>
        (_, unit) => unit.GetBuffController().With<T>().Sum(valueOf);

    private static double LostByElite(BuffBoard board, UnitAttributes unit)
    {
        var elite = board.Near(unit, rank: EnemyType.Elite);
        elite.TakeDamage(unit, new DamageStruct(10000, false, unit.Type, AbnormalState.None, Vector2.Zero));
        return elite.GetUnit().TotalDamageTaken.ToDoubleClamped();
    }

    private static double HealthFromDrink(UnitAttributes hero)
    {
        hero.SetCurrHealth();
        // Half of the health goes first, since a drink at full health would have nothing to
        // restore.
        DamageStruct damage = new(hero.MaxHealthBig * 0.5f, false, UnitType.Enemy, AbnormalState.None, Vector2.Zero);
        hero.ApplyDamage(null, ref damage);
        var before = hero.CurHealthBig;
        EventManager.sendEvent(EventName.Game_Role_HealthRecovery, 0.2f);
        return (hero.CurHealthBig - before).ToDoubleClamped();
    }

    private static double BoostOfWave(UnitAttributes unit, float distance) =>
        unit.GetBuffController().With<IAttackBoostModifierByProjectileDistance>().Sum(buff => buff.GetAtkBoostByDistanceModifier(distance));

    private static double LostByLine(BuffBoard board, UnitAttributes unit, bool isFirstWeak = false)
    {
        board.SendAway();
        var place = unit.OwnerTransform!.WorldPosition;
        // The 25 monsters stand two apart, from 24 below to 24 above the unit, and index 12 is the
        // one at its own height, which is shot at. The damage to all of them divided by the attack
        // gives the number of full hits: six, each a tenth weaker, make 1 + 0.9 + 0.8 + 0.7 + 0.6
        // + 0.5 = 4.5.
        var line = Enumerable.Range(-12, 25).Select(y => Field.Put(11, place.X, place.Y + y * 2)).ToArray();
        var first = line[12];
        if (isFirstWeak)
        {
            first.GetUnit().GetBaseStats().MaxHealthBig = BigNumber.FromDouble(10);
            first.GetUnit().SetCurrHealth();
        }
        BulletManager.Instance.OpenFire(place + Vector2.UnitX, place, 1230, unit, first.Object);
        board.Run.Play(5);
        return line.Sum(monster => monster.GetUnit().TotalDamageTaken.ToDoubleClamped()) / unit.Attack.ToDoubleClamped();
    }

    private static double LostAfterHit(BuffBoard board, UnitAttributes unit)
    {
        var monster = board.Near(unit);
        Hit(unit, monster);
        return board.Lost(monster, unit, 5);
    }

    private static double HealthLostAfterHit(BuffBoard board, UnitAttributes unit)
    {
        var monster = board.Near(unit);
        Hit(unit, monster);
        board.Run.Play(8);
        return 1 - monster.GetUnit().HealthRatio;
    }

    private static double AfterHit(BuffBoard board, UnitAttributes unit, Func<BuffController, double> state)
    {
        var monster = board.Near(unit);
        Hit(unit, monster);
        // The state is added up over six seconds: slowing by 0.3 for 2 seconds gives 0.6. Anything
        // that lasts longer than six seconds is cut off.
        return board.Over(6, () => state(monster.GetDebuffController()!));
    }

    // Half of the fire's seconds pass before it is asked for, since the victim has to burn first.
    private static double BurningAfterBurntMonster(BuffBoard board, UnitAttributes unit)
    {
        var fire = BuffManager.CsvIdToBuff(10040, [5, 100])!;
        unit.AddBuff(fire);
        var victim = board.Near(unit, health: 100);
        var place = victim.Object.WorldPosition;
        MonsterBase[] others = [Field.Put(11, place.X + 1, place.Y), Field.Put(11, place.X + 4, place.Y)];
        Hit(unit, victim);
        board.Run.Play(1.5);
        // ToArray takes both readings now, before the fire is taken off the unit. The monster one
        // cell away may burn, but if the one four cells away burns too, or the victim lives, the
        // result is NaN.
        var burns = others.Select(monster => board.Lost(monster, unit, 3)).ToArray();
        unit.RemoveBuff(fire);
        return victim.IsDead() && burns[1] == 0 ? burns[0] : double.NaN;
    }

    private static double LostByTenHits(BuffBoard board, UnitAttributes unit)
    {
        var monster = board.Near(unit);
        for (var i = 0; i < 10; i++)
        {
            Hit(unit, monster);
        }
        return monster.GetUnit().TotalDamageTaken.ToDoubleClamped();
    }

    private static double StateNear(BuffBoard board, UnitAttributes unit, Func<BuffController, double> state)
    {
        var near = board.Near(unit, 2.5f).GetDebuffController()!;
        var place = unit.OwnerTransform!.WorldPosition;
        var far = Field.Put(11, place.X, place.Y + 4);
        board.Run.Play(0.1);
        // The far monster counts ten times. An effect of 0.2 gives 0.2 if it reaches only the near
        // one, but 2.2 if it also reaches four cells.
        return state(near) + 10 * state(far.GetDebuffController()!);
    }

    private static double HitInStates(BuffBoard board, UnitAttributes unit, params AbnormalState[] states)
    {
        var monster = board.Near(unit);
        foreach (var state in states)
        {
            // Every state other than Stun becomes a slow, so only Slow and Stun give what they
            // say.
            monster.GetUnit().AddDebuff(state == AbnormalState.Stun ? new StunDebuff().Begin(9, 0, null, 1, 0) : new MoveSpeedDebuff().Begin(0.1f, 9, 0));
        }
        return Hit(unit, monster);
    }

    private static double SpeedAfterHit(BuffBoard board, UnitAttributes unit)
    {
        // Read before the hit, which may already raise the speed. Being 20 percent faster for 3
        // seconds then adds up to 0.6.
        var before = unit.AttackSpeed;
        Hit(unit, board.Near(unit));
        return board.Over(6, () => unit.AttackSpeed / before - 1);
    }

    // The most health in percent with which a hit sends an ordinary monster home.
    private static double HealthSentHome(BuffBoard board, UnitAttributes unit)
    {
        // A plain hit takes 100. Elites and bosses have to get just that even at 5 percent of
        // their health, or the whole reading is void.
        if (((EnemyType[])[EnemyType.Elite, EnemyType.Boss]).Any(rank => HitAtHealth(board, unit, 0.05, rank) != 100))
        {
            return double.NaN;
        }
        // Goes down from full health to the first share at which the hit takes more than a plain
        // one. The pairs 21 and 20, 11 and 10, 6 and 5 lie on both sides of a border: a limit of
        // 10 is not met at 11 but is at 10. The result is 0 if no share will do.
        return new[] { 100, 21, 20, 11, 10, 6, 5 }.FirstOrDefault(percent => HitAtHealth(board, unit, percent / 100.0) > 101);
    }

    // Of ten thousand points.
    private static double HitAtHealth(BuffBoard board, UnitAttributes unit, double ratio, EnemyType rank = EnemyType.Normal)
    {
        var monster = board.Near(unit, health: 10000, rank: rank);
        // Whatever talents make of it.
        monster.GetUnit().GetBaseStats().MaxHealthBig *= 1 / monster.GetUnit().GetBuffController().GetHealthModifierFactor();
        // Health is filled to the corrected maximum before damage brings it down to the wanted
        // share: a ratio of 0.7 takes 3000 of 10000 and leaves 7000.
        monster.GetUnit().SetCurrHealth();
        DamageStruct damage = new((int)Math.Round(10000 * (1 - ratio)), false, UnitType.Other, AbnormalState.None, Vector2.Zero);
        monster.GetUnit().ApplyDamage(null, ref damage);
        return Hit(unit, monster);
    }

    private static double LostAfterAreaHit(BuffBoard board, UnitAttributes unit, double seconds)
    {
        var monster = board.Near(unit, 0.5f);
        unit.OnAoeHit(unit, [monster.GetUnit()]);
        var lost = board.Lost(monster, unit, seconds);
        // The monster goes and three seconds pass, so that what the area hit left behind can end
        // before the next reading.
        board.SendAway();
        board.Run.Play(3);
        return lost;
    }

    private static double StunnedAfterAreaHit(BuffBoard board, UnitAttributes unit)
    {
        var near = board.Near(unit, 2.5f);
        var place = unit.OwnerTransform!.WorldPosition;
        var struck = Field.Put(11, place.X, place.Y + 5);
        unit.OnAoeHit(unit, [struck.GetUnit()]);
        // The monster that is struck stands five cells away and must stay free itself. The stun
        // has to fall on the one near the unit, and its seconds are what is counted.
        return struck.GetDebuffController()!.GetIsStun() ? double.NaN : board.Over(2, () => near.GetDebuffController()!.GetIsStun() ? 1 : 0);
    }

    private static double GrowthAfterWins(BuffBoard board, UnitAttributes unit, int wins, Func<UnitAttributes, double> value)
    {
        // One attack goes ahead of the first reading, so what an attack alone brings is in both
        // readings and the wins make the difference.
        unit.OnAttack(unit);
        var before = value(unit);
        board.Win(unit, wins);
        return value(unit) / before;
    }

    /// <summary>
    /// Twice the full health, so the blow still kills if up to half of it is taken off.
    /// </summary>
    private static void Fall() => Hero.Get<RoleBase>()!.TakeDamage(
        null, new DamageStruct(HeroUnit.MaxHealthBig * 2, false, UnitType.Enemy, AbnormalState.None, Vector2.Zero));

    private static double HealthAfterFall(BuffBoard board, UnitAttributes hero)
    {
        Fall();
        var health = hero.HealthRatio;
        board.Run.Play(16);
        return health;
    }

    private static double AfterFall(BuffBoard board, UnitAttributes hero, double seconds, Func<MonsterBase, double> state)
    {
        var monster = board.Near(hero);
        Fall();
        var sum = board.Over(seconds, () => state(monster));
        board.Run.Play(16);
        return sum;
    }

    private static double Cooldown(UnitAttributes unit, float seconds)
    {
        unit.GetBaseStats().SpecialAcionCD = seconds;
        return unit.SpecialActionCoolDown;
    }

    // The cards of the second and the third capsule.
    private static List<int> Capsules(UnitAttributes unit)
    {
        List<int> all = [];
        foreach (var production in (int[])[2, 3])
        {
            // Each capsule starts with one cannon card of level 1, and the modifiers change that
            // list in place. Without any of them the result is two such cards.
            List<int> cards = [TowerManager.GetTowerID(TowerType.Cannon, 1)];
            foreach (var buff in unit.GetBuffController().With<IProductionResultModifier>())
            {
                buff.GetProduction(cards, production);
            }
            all.AddRange(cards);
        }
        return all;
    }

    private static void WaitForMeteors(BuffBoard board, double seconds)
    {
        EventManager.EventHandlerList answers = [];
        // Each meteor is answered at once by the event that completes it. The handler is kept in a
        // list so that it can be taken off at the end, or it would go on answering in later
        // readings.
        EventManager.addEvent<BuffTargetType, float, float>(
            EventName.Game_Triggered_Meteor, static (_, _, _) => EventManager.sendEvent(EventName.Game_Triggered_Meteor_Complete), answers);
        board.SendAway();
        board.Run.Play(seconds);
        answers.RemoveAll();
    }

    private static double AtHalfHealth(UnitAttributes hero, Func<UnitAttributes, double> value)
    {
        hero.SetCurrHealth();
        DamageStruct damage = new(hero.MaxHealthBig * 0.5f, false, UnitType.Enemy, AbnormalState.None, Vector2.Zero);
        hero.ApplyDamage(null, ref damage);
        var result = value(hero);
        hero.SetCurrHealth();
        return result;
    }

    // They come by both ways.
    private static double ShovelsOfTwoPickaxes()
    {
        var hand = GameManager.Instance.Hand;
        hand.Clear();
        EventManager.sendEvent(EventName.Game_Add_Active_Pickaxe);
        EventManager.sendEvent(EventName.Buff_AddCard, (int)ActiveItemID.Pickaxe);
        var shovels = hand.CountOf(ActiveItemID.Shovel);
        hand.Clear();
        return shovels;
    }

    // Two come, by both ways, and one goes.
    private static double WithPickaxe(UnitAttributes unit)
    {
        EventManager.sendEvent(EventName.Game_Active_Pickaxe_Up_Shovel);
        EventManager.sendEvent(EventName.Game_Add_Active_Pickaxe);
        EventManager.sendEvent(EventName.Buff_AddCard, (int)ActiveItemID.Pickaxe);
        // One pickaxe is left, so the gain should show once. A boost that still counted the one
        // that went would show it twice.
        GameManager.Instance.Hand.RemoveActiveItem(ActiveItemID.Pickaxe, 0);
        return unit.Attack.ToDoubleClamped();
    }
}
