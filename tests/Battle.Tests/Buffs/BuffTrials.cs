using System.Numerics;
using Engine;
using Game;
using static Battle.Tests.BuffBoard;
using static Battle.Tests.BuffTrial;

namespace Battle.Tests;

/// <summary>One line for the rows of a kind. New rows need a place here.</summary>
internal static class BuffTrials
{
    public static readonly BuffTrial[] All =
    [
        // Numbers of fighters.
        new([30], Times(1.3), static (_, unit) => unit.Attack.ToDoubleClamped())
        {
            Tower = [2], AllTowers = [10902, 20038, 21001, 30005], Hero = [4, 20023, 30001], HeroAndTower = [20014, 30011],
        },
        new([0.3f], Times(1.3), static (_, unit) => unit.Attack.ToDoubleClamped()) { Tower = [10012] },
        new([30], Times(1.3), static (_, unit) => unit.AttackSpeed) { Tower = [3], AllTowers = [20050, 30006], Hero = [20032, 30002] },
        new([0.4f], Plus(0.4), static (_, unit) => unit.CalculateAttackValue(null).Factor) { Tower = [10103, 10151, 10303], AllTowers = [20005] },
        new([7], Plus(7), static (_, unit) => unit.CalculateAttackValue(null).Points.ToDoubleClamped()) { AllTowers = [21007] },
        new([30], Times(1.3), static (_, unit) => unit.MaxHealthBig.ToDoubleClamped()) { Hero = [5, 20028] },
        new([200], Plus(200), static (_, unit) => unit.MaxHealthBig.ToDoubleClamped()) { Hero = [20022] },
        new([15], Plus(0.15), static (_, unit) => unit.CritRate) { Tower = [10080, 10091, 10130, 10155], AllTowers = [20084], Hero = [20016] },
        new([40], Plus(0.4), static (_, unit) => unit.CritDamage) { AllTowers = [21006], Hero = [20001] },
        new([10, 40], Plus(14), static (_, unit) => unit.CritRate * 100 + unit.CritDamage * 10) { Tower = [10181] },
        new([2], Plus(2), static (_, unit) => unit.AttackRange) { Tower = [10064, 10112, 10161, 10180, 10220, 10300, 10314] },
        new([100], Plus(1), static (_, unit) => unit.AttackRepeatCount)
        {
            Tower = [10020, 10102, 10163, 10222], AllTowers = [20081], Hero = [20018],
        },
        new([100, 2], Plus(2), static (_, unit) => unit.AttackRepeatCount) { Tower = [10081], Hero = [21017] },
        new([40], Plus(10.4), static (_, unit) => unit.SplashRange * 10 + unit.SplashDamage) { Tower = [10033, 10054, 10120] },
        new([40, 2], Plus(20.4), static (_, unit) => unit.SplashRange * 10 + unit.SplashDamage) { Hero = [20012] },
        new([0.5f], Plus(0.5), static (_, unit) => unit.AoeRangeBonus) { Tower = [10021, 10152] },
        new([25], Plus(0.25), static (_, unit) => unit.AoeDamageBonus) { Tower = [10060] },
        new([40], Times(1.4), static (board, unit) => LostByElite(board, unit))
        {
            Tower = [10032, 10051], AllTowers = [20044], Hero = [20003], HeroAndTower = [21015],
        },
        new([25], Times(1.25), static (_, unit) => HealthFromDrink(unit)) { Hero = [21002] },
        new([8], Times(1.08), static (_, unit) => unit.MoveSpeed) { Hero = [21008] },
        new([8], Plus(0.08), static (_, unit) => unit.DamageReduction) { Hero = [20036] },
        // Nobody asks for these two in a battle.
        new([5], Plus(0.05), static (_, unit) => new BonusStats(unit.GetBuffController()).Dodge) { Hero = [20024] },
        new([0.1f], Plus(0.1), static (_, unit) => new BonusStats(unit.GetBuffController()).DamageIncrease) { HeroAndTower = [20037] },
        new([20], Plus(0.14), static (_, unit) => unit.GetBuffController().GetSlowModifier(0.3f)) { Tower = [10210] },
        new([2], Plus(2), static (_, unit) => unit.GetBuffController().GetSlowDurationModifier(1)) { Tower = [10211] },
        new([5], Plus(0.1), static (_, unit) => unit.GetBuffController().GetSlowModifier(0)) { Tower = [10214] },
        new([10], Plus(0.1), Sum<ICooperativeChanceModifier>(static buff => buff.GetCooperativeChanceBonus())) { Tower = [10221] },
        new([1, 2], Plus(0), static (_, unit) => unit.Attack.ToDoubleClamped()) { Hero = [21010, 21016, 104] },

        // Shots.
        new([2], Plus(2), static (_, unit) => unit.ProjectileCount)
        {
            Tower = [10023, 10030, 10041, 10061, 10101, 10110, 10124, 10133, 10150, 10162, 10182, 10301, 10310], Hero = [20006],
        },
        new([5], Plus(1), static (_, unit) => unit.ProjectileCount) { Hero = [20020] },
        new([100, 2], Plus(2), static (_, unit) => unit.ProjectileCount) { Hero = [20008] },
        new([1], Plus(1), static (_, unit) => unit.ProjectileSize) { Tower = [10073, 10200], Hero = [20002] },
        new([2], Plus(2), static (_, unit) => unit.ProjectileRange) { Tower = [10090] },
        new([100], Plus(1), static (_, unit) => unit.GetBuffController().GetProjectilePierceChance() ? 1 : 0) { Tower = [10100, 10122] },
        new([20, 15], Times(1.2 * 1.15), static (_, unit) => unit.GetProjectileSpeed(10) * unit.AttackSpeed) { Tower = [10270] },
        new([3, 25], Plus(0.25), static (_, unit) => BoostOfWave(unit, 3) - BoostOfWave(unit, 2.9f)) { Tower = [10271, 10273] },
        new([1], Plus(1), static (_, unit) => unit.GetBuffController().GetProjectileStayDutation()) { Tower = [10311] },
        new([15], Plus(0.15), static (_, unit) => unit.GetBuffController().GetConnectionCoefBonus()) { Tower = [10290] },
        new([2, 15], Plus(20.15), static (_, unit) => unit.GetBuffController().GetConnectionRangeBonus() * 10
            + unit.GetBuffController().GetConnectionCoefBonus()) { Tower = [10292] },

        // Sparks jump along a line of monsters, from its middle: to six without boosts, with a tenth less each time, which makes 4.5 hits.
        new([5], Plus(0.75), static (board, unit) => LostByLine(board, unit)) { Tower = [10250] },
        new([70, 3], Plus(0.7 + 0.6 + 0.5), static (board, unit) => LostByLine(board, unit)) { Tower = [10251] },
        new([2, 70], Plus(2 * 0.7), static (board, unit) => LostByLine(board, unit, isFirstWeak: true)) { Tower = [10253] },
        // Nine hits as hard as the first, and two by side lines.
        new([3, 2, 1], Plus(9 + 2 - 4.5), static (board, unit) => LostByLine(board, unit)) { Tower = [10254] },

        // States.
        new([3.5f, 25], From0To(0.75), static (board, unit) => LostAfterHit(board, unit)) { Tower = [10040, 10062, 10188] },
        new([1.5f, 2.5f], From0To(2), static (board, unit) => BurningAfterBurntMonster(board, unit)) { Tower = [10043] },
        new([100, 1], From0To(1), static (board, unit) => AfterHit(board, unit, static debuffs => debuffs.GetIsStun() ? 1 : 0))
        {
            Tower = [10011, 10050, 10074, 10156, 10223, 10313], Hero = [20007],
        },
        new([100, 20, 3], From0To(0.6), static (board, unit) => AfterHit(board, unit, static debuffs => debuffs.GetMoveSpeed()))
        {
            Tower = [10070, 10189, 10215, 10272, 10291, 10302], Hero = [20011],
        },
        new([100, 3, 20], From0To(0.6), static (board, unit) => AfterHit(board, unit, static debuffs => debuffs.GetMoveSpeed())) { Tower = [10165] },
        new([100, 4], From0To(0.04), static (board, unit) => HealthLostAfterHit(board, unit)) { Tower = [10072] },
        new([], From0To(0.03), static (board, unit) => HealthLostAfterHit(board, unit)) { Tower = [10157] },
        new([100, 25, 4], From0To(1), static (board, unit) => AfterHit(board, unit, static debuffs => debuffs.GetDamageModifier(null)))
        {
            Tower = [10082], Hero = [20051],
        },
        new([5, 50], From0To(100), static (board, unit) => LostByTenHits(board, unit)) { Tower = [10293] },
        new([2, 20, 30], From0To(2 * 0.2 + 2 * 3), static (board, unit) => AfterHit(board, unit, debuffs =>
            debuffs.GetMoveSpeed() + debuffs.GetDamageModifier(unit) * 10 + debuffs.GetDamageModifier(null) * 100)) { Tower = [10252] },
        new([3, 20], From0To(0.2), static (board, unit) => StateNear(board, unit, static debuffs => debuffs.GetMoveSpeed())) { Tower = [10010, 10170] },
        new([3, 15], From0To(0.15), static (board, unit) => StateNear(board, unit, static debuffs => debuffs.GetDamageModifier(null))) { Tower = [10174] },

        // Damage.
        new([20], Times(1.4), static (board, unit) => HitInStates(board, unit, AbnormalState.Slow, AbnormalState.Stun))
        {
            Tower = [10083, 10113, 10121, 10154, 10203], Hero = [20017],
        },
        new([50], Times(1.5), static (board, unit) => HitInStates(board, unit, AbnormalState.Stun)) { Tower = [10052], Hero = [20021] },
        new([50], Times(1.5), static (board, unit) => HitInStates(board, unit, AbnormalState.Slow)) { Tower = [10071, 10160], HeroAndTower = [21012] },
        new([100, 50, 4], From0To(2), static (board, unit) => SpeedAfterHit(board, unit)) { Tower = [10031, 10111, 10183], Hero = [20009] },
        new([70, 3], Plus(30), static (board, unit) => HitAtHealth(board, unit, 0.71) + HitAtHealth(board, unit, 0.7)) { Tower = [10042] },
        new([2, 10], Plus(20), static (board, unit) => Hit(unit, board.Near(unit, 5.9f)) + Hit(unit, board.Near(unit, 1.9f))) { Tower = [10063] },
        new([5, 2], Plus(100), static (board, unit) => Hit(unit, board.Near(unit, 5.1f)) + Hit(unit, board.Near(unit, 4.9f))) { Tower = [10125] },
        new([100, 20], Plus(100), static (board, unit) => HitAtHealth(board, unit, 0.2) + HitAtHealth(board, unit, 0.21)
            + HitAtHealth(board, unit, 0.2, EnemyType.Elite) + HitAtHealth(board, unit, 0.2, EnemyType.Boss))
        {
            Tower = [10053, 10093, 10123, 10132, 10153, 10164, 10312], Hero = [20080], HeroAndTower = [20095],
        },
        new([100], Plus(900), static (board, unit) => HitAtHealth(board, unit, 1) + HitAtHealth(board, unit, 1, EnemyType.Elite)) { Hero = [20010] },
        new([], From0To(0.5), static (board, unit) => Strike(unit, board.Near(unit)) is { ShouldKnockback: true } hit
            ? hit.KnockbackDistance * hit.ImpactDirection.Y : 0) { Tower = [10092] },
        new([100, 50], From0To(0.5), static (board, unit) => LostAfterAreaHit(board, unit, 1)) { Tower = [10201], Hero = [20019] },
        // It burns at once; the second time is a second later.
        new([100, 50], From0To(0.5), static (board, unit) => LostAfterAreaHit(board, unit, BattleRun.StepSeconds)) { Tower = [10022] },
        new([100, 3, 1], From0To(1), static (board, unit) => StunnedAfterAreaHit(board, unit)) { Tower = [10212] },
        new([100, 30], Plus(10.3), static (_, unit) => unit.SplashRange * 10 + unit.SplashDamage) { Tower = [10224] },

        // Wins and defeats.
        new([2], Plus(0.06), static (board, unit) => GrowthAfterWins(board, unit, 3, static unit => unit.Attack.ToDoubleClamped())) { Tower = [10134, 10135] },
        new([2, 10], Plus(0.2), static (board, unit) => GrowthAfterWins(board, unit, 5, static unit => unit.Attack.ToDoubleClamped())) { Hero = [20060] },
        new([100], From0To(1), static (board, unit) => DropsOf<HealthPotionPickupItem>(board.Near(unit), unit)) { Hero = [20004] },
        new([15], Plus(-0.3), static (board, unit) => GrowthAfterWins(board, unit, 2, static unit => unit.AttackInterval)) { Tower = [10131] },
        new([120], Plus(1), static (board, unit) => HealthAfterFall(board, unit)) { Hero = [20027] },
        new([15], From0To(0.15), static (board, unit) => AfterFall(board, unit, 0.1, static monster => 1 - monster.GetUnit().HealthRatio) / 0.1) { Hero = [20030] },
        new([3, 15], From0To(3), static (board, unit) => AfterFall(board, unit, 4, static monster => monster.GetDebuffController()!.GetIsStun() ? 1 : 0))
        {
            Hero = [20031],
        },
        new([3, 2, 1], From0To(2 * 21), static (board, unit) => board.Told(EventName.Buff_UpgradeTowerCards, () =>
        {
            board.Win(unit, 7);
            board.Run.Play(1);
        })) { Battle = [20099] },

        // What towers make.
        new([20], Plus(-20), static (_, unit) => Cooldown(unit, 100)) { Tower = [10143, 10204, 10900] },
        new([100, 3], Plus(3), Sum<ISnookerProduce>(static buff => buff.GetNookerProduceCount())) { Tower = [10202] },
        new([15], Plus(0.15), Sum<IGoldSummonerActivationDurationModifier>(static buff => buff.ModifyActivationDurationPercent())) { Tower = [10230] },
        new([15], Plus(0.15), Sum<IGoldSummonerRewardModifier>(static buff => buff.ModifyRewardPercent())) { Tower = [10233] },
        new([15], Plus(0.15), Sum<IGoldSummonerCooldownDurationModifier>(static buff => buff.ModifyCooldownDurationPercent())) { Tower = [10234] },
        new([15], Plus(0.15), Sum<IExpSummonerKillBonusExpModifier>(static buff => buff.ModifyKillBonusExpPercent())) { Tower = [10241] },
        new([2, 100, 3], Plus(2), static (_, unit) => Capsules(unit).Sum(static card => card % 10)) { Tower = [10282, 10285] },
        new([2, 1, 3], Plus(103), static (_, unit) => Capsules(unit) is var cards ? cards.Count * 100 + cards.Sum(static card => card % 10) : 0) { Tower = [10283] },

        // The hero's own.
        new([10, 200], From0To(6), static (board, _) => board.Told(EventName.Game_Triggered_Meteor, () => WaitForMeteors(board, 21))) { Hero = [20025] },
        new([12, 5, 50], From0To(5), static (board, _) => board.Told(EventName.Game_Triggered_Fire_Orbit, () => board.Run.Play(25))) { Hero = [20026] },
        new([8, 150, 70], From0To(2.1), static (board, _) => board.Told(EventName.Game_Triggered_Chain_Lightning, () => board.Run.Play(17))) { Hero = [20043] },
        new([60], Times(1.3), static (_, unit) => AtHalfHealth(unit, static unit => unit.AttackSpeed)) { Hero = [20057] },
        new([10, 5], Times(1.25), static (_, unit) => AtHalfHealth(unit, static unit => unit.Attack.ToDoubleClamped())) { Hero = [20079] },
        new([2, 5], Times(1.05), static (_, unit) => unit.Attack.ToDoubleClamped()) { Hero = [20082] },
        new([], Plus(1), Sum<SoulStateTriggerBuff>(static _ => 1)) { Hero = [20083] },
        new([100, 2, -2], From0To(-4), static (board, _) => board.Told(
            EventName.Buff_AddCard, static () => EventManager.sendEvent(EventName.Game_Role_Resurrection))) { Hero = [20055] },
        new([100], From0To(1), static (_, _) =>
        {
            EventManager.sendEvent(EventName.Game_Role_Injured);
            return TakeDrops<HealthPotionPickupItem>();
        }) { Hero = [20029] },
        new([1], From0To(2), static (_, _) => ShovelsOfTwoPickaxes()) { Hero = [20042] },
        new([8], Times(1.08), static (_, unit) => WithPickaxe(unit)) { HeroAndTower = [21013] },

        // Fire and ice.
        new([40], Times(1.4), static (_, unit) => InFire(unit, AttackOf) / InIce(unit, AttackOf)) { Tower = [10185, 10187] },
        new([20], From0To(0.2), static (_, unit) => InIce(unit, ColdOf) + InFire(unit, ColdOf) * 10) { Tower = [10186] },
        new([15, 0.5f], Plus(50 + 0.5), static (board, unit) => InFire(unit, _ => HitAtHealth(board, unit, 0.15) + StunAfterHit(board, unit))
            + InIce(unit, _ => HitAtHealth(board, unit, 0.15) + StunAfterHit(board, unit))) { Tower = [10184] },

        // What is picked, and how often.
        new([2, 3, -2], From0To(-6), static (board, _) => CardsOfPicks(board, 4)) { Battle = [20048] },
        new([2, 10, 2], Plus(0.1 + 0.2 + 0.2), static (board, unit) => new[] { 3, 4, 6 }.Sum(picks =>
        {
            CardsOfPicks(board, picks);
            return unit.GetBuffController().GetAttackModifiers();
        })) { Hero = [20056] },
        new([0, 100, 0], From0To(2), static (board, _) => board.Told(
            EventName.Game_OnSpecialBuffSelectedEnd, static () => EventManager.sendEvent(EventName.Game_OnSpecialBuffSelected))) { Battle = [20058] },
        new([2, 10, 0], Times(1.1), static (board, unit) => GrowthAfterUnseenPicks(board, unit)) { Battle = [20064] },
        new([2, 3, -2], From0To(-6), static (board, _) => board.Told(EventName.Buff_AddCard, static () =>
        {
            TakeUnseen(1);
            TakeUnseen(2);
        })) { Battle = [20065] },
        new([1, 100], From0To(3), static (_, _) => OwnOffers().Distinct().Count()) { Battle = [20076] },

        // Two cards after the third and the sixth wave; the number of the card tells which.
        new([3, 100, 2, 1], From0To(4), static (board, _) => CardsAfterWaves(board, 6)) { Hero = [20039] },
        new([3, 100, 2], From0To(-4), static (board, _) => CardsAfterWaves(board, 6)) { Hero = [20085] },
        new([3, 100, 2], From0To(-8), static (board, _) => CardsAfterWaves(board, 6)) { Hero = [20086] },
        new([3, 100, 2], From0To(-12), static (board, _) => CardsAfterWaves(board, 6)) { Hero = [20087] },
        new([3, 100, 2], From0To(-16), static (board, _) => CardsAfterWaves(board, 6)) { Hero = [20088] },
        new([3, 100, 2], From0To(-20), static (board, _) => CardsAfterWaves(board, 6)) { Hero = [20089] },

        new([0, 100], From0To(-18), static (board, _) => CardsAfterWaves(board, 6)) { Tower = [10140] },
        new([100, 2, 3], From0To(-2 * 2 * 3 * 6), static (board, _) => CardsAfterWaves(board, 6)) { Hero = [20059] },
        new([100], From0To(110 * 6), static (board, _) => CardsAfterWaves(board, 6)) { Hero = [21003] },
        new([3, 100], From0To(2 * 2), static (board, _) => CardsAfterWaves(board, 6)) { Hero = [20015] },
        new([100], From0To(2 * 6), static (board, _) => CardsAfterWaves(board, 6)) { Hero = [20045] },
        // Some are shovels and some are pickaxes.
        new([100], From0To(1), static (board, _) => CardsAfterWaves(board, 30) is > 30 and < 60 ? 1 : 0) { Hero = [20069] },
        new([3, 150.7f], From0To(1.5 * 2), static (board, _) => board.Told(EventName.Game_Add_Active_Bomb, () => EndWaves(6))) { Hero = [20040] },
        new([3, 10, 50], From0To(50.1 * 2), static (board, _) => board.Told(EventName.Game_Add_Active_Madness_Potion, () => EndWaves(6))) { Hero = [20041] },
        new([2, 100, 1], From0To(2), static (board, _) => CursesLostAfterWaves(board, 5)) { Hero = [21011] },
        new([2, 5], Plus(0.15), static (_, unit) => AfterWaves(7, () => unit.GetBuffController().GetAttackModifiers())) { Hero = [20090] },
        new([2, 5], Plus(0.15), static (_, unit) => AfterWaves(7, () => unit.CritRate)) { Hero = [20091] },
        new([2, 5], Plus(0.15), static (_, unit) => AfterWaves(7, () => unit.GetBuffController().GetAttackSpeedModifiers())) { Hero = [20092] },
        new([2, 2], From0To(4), static (_, _) => NewLuckyCells(static () => StartWaves(2))) { Hero = [20062] },

        // Only the first wave begins a battle.
        new([1, 1], From0To(2 + 140), static (board, _) => board.Told(EventName.Buff_AddCard, static () => StartWaves(3))) { Battle = [10142] },
        new([21, 3], From0To(21 * 3), static (board, _) => board.Told(EventName.Buff_AddTower, static () => StartWaves(3))) { Battle = [10173] },
        new([100, 2, -2], From0To(-4), static (board, _) => board.Told(EventName.Buff_AddCard, static () => StartWaves(3))) { Battle = [10280], Hero = [20054] },
        new([], From0To(21 + 31 + 11 + 41 + 51), static (board, _) => board.Told(EventName.Buff_AddTower, static () => StartWaves(3))) { Hero = [20067] },

        // What is built, grows and goes.
        new([100], From0To(-2), static (board, _) => board.Told(EventName.Buff_AddCard, static () => BuildAndClear(TowerType.Arrow))) { Battle = [10013, 10171, 10191] },
        new([100, 7], From0To(7), static (board, _) => board.Told(EventName.Buff_AddCard, static () => BuildAndClear(TowerType.Arrow))) { Hero = [20053] },
        new([100, 3], Plus(2 + 0), static (_, _) => BuildAndClear(TowerType.Arrow, static tower => tower.m_towerLevel)
            + BuildAndClear(TowerType.Arrow, static tower => tower.m_towerLevel, level: 4)) { Hero = [20033] },
        new([100], From0To(21), static (board, _) => board.Told(EventName.Buff_AddTower, () => GrowAndShrink(board))) { AllTowers = [20034] },
        new([100], From0To(2 * 2), static (board, _) => CardsOfCleared(board, TowerType.Obstacles, TowerType.ObstaclesStone, TowerType.Arrow)) { Hero = [21009] },
        new([10000, 100, 2, 3], From0To(2 * 2 * 3), static (board, _) => CardsOfCleared(board, TowerType.Obstacles, TowerType.ObstaclesStone, TowerType.Arrow))
        {
            Hero = [20075],
        },
        new([0, 5], Plus(-5 * 2), static (board, unit) =>
        {
            GrowAndShrink(board);
            return Cooldown(unit, 100);
        }) { Tower = [10144, 10284] },
        new([60], From0To(60), static (board, _) => board.Told(EventName.Tower_CurrentCDModifier, static () =>
        {
            BuildAndClear(TowerType.Arrow);
            BuildAndClear(TowerType.Cannon);
        })) { Battle = [10281] },
        new([2.5f], Plus(2), Sum<IGoldSummonerMaxActiveCountModifier>(static buff => buff.ModifyMaxActiveCount())) { Tower = [10232] },
        new([5], Plus(0.05 * 11), static (board, unit) => GrowthOfAll(board, unit, () => GrowAndShrink(board))) { Hero = [20061] },
        new([5, 3], Plus(0.15 * 11), static (board, unit) => GrowthOfAll(board, unit, static () =>
        {
            for (var i = 0; i < 4; i++)
            {
                BuildAndClear(TowerType.Warrior);
            }
        })) { Hero = [20070] },
        new([5], Plus(0.1), static (board, unit) => AttackWithKinds(board)) { Hero = [20066] },
        new([20], Plus(0.2), static (_, unit) => unit.GetBuffController().GetAttackModifiers()) { AllTowers = [30504] },
        new([3, 0], Plus(3 + 2), static (board, unit) => unit.GetBuffController().With<IStoveProduce>().Sum(static buff => buff.GetMaxExpProduceCount(0))
            + 100 * GrowthOfAll(board, unit, () => unit.GetBuffController().With<IStoveProduce>().ToList().ForEach(static buff => buff.OnProduceCompleted())))
        {
            Tower = [10901],
        },

        // What towers give to others: one that touches counts 1, others in its column and in its row 2 and 8, one elsewhere 4.
        new([15], Plus(0.15 * 11), static (board, _) => Around(board, static unit => unit.CritRate)) { Tower = [10260] },
        new([15], Plus(0.15 * 11), static (board, _) => Around(board, static unit => unit.CritDamage)) { Tower = [10261] },
        new([15], Plus(0.15 * 11), static (board, _) => Around(board, static unit => unit.GetBuffController().GetAttackModifiers())) { Tower = [10262, 10264] },
        new([1.5f], Plus(1.5 * 11), static (board, _) => Around(board, static unit => unit.AttackRange)) { Tower = [10263] },
        new([15], Plus(0.15), static (board, _) => Around(board, static unit => unit.CritRate)) { Tower = [10190] },
        new([15], Plus(0.15), static (board, _) => Around(board, static unit => unit.CritDamage)) { Tower = [10192] },
        new([15], Plus(0.15), static (board, _) => Around(board, static unit => unit.GetBuffController().GetAttackModifiers())) { Tower = [10193] },
        new([15], Plus(0.15), static (board, _) => Around(board, static unit => unit.GetBuffController().GetAttackSpeedModifiers())) { Tower = [10194, 10196] },
        // Exactly at the border stand one that was there before and one that came later.
        new([4, 15], Plus(0.15 * 9), static (board, _) => Around(board, static unit => unit.CritRate)) { Tower = [10213] },

        // What the hero gives: at the border, and 10 times what is left beyond it.
        new([3, 15, 0], Plus(0.15), static (board, _) => NearHero(board, static unit => unit.GetBuffController().GetAttackModifiers())) { Hero = [20035] },
        new([3, 15, 102], Plus(0.15), static (board, _) => NearHero(board, static unit => unit.CritRate)) { Hero = [20096] },
        new([3, 15, 102], Plus(0.15), static (board, _) => NearHero(board, static unit => unit.CritDamage)) { Hero = [20097] },
        new([3, 15, 101], Plus(0.15), static (board, _) => NearHero(board, static unit => unit.GetBuffController().GetAttackSpeedModifiers())) { Hero = [20098] },
        new([2, 5], Plus(0.1), static (board, unit) => At(board, new Vector2(-3, 1), () => unit.GetBuffController().GetAttackModifiers())
            + 10 * At(board, new Vector2(4, -6), () => unit.GetBuffController().GetAttackModifiers())) { Hero = [20078] },
        new([15], Plus(0.15 * 2), static (_, _) => OnLuckyCells(static unit => unit.GetBuffController().GetAttackModifiers())) { Hero = [20072] },
        new([15], Plus(0.15 * 2), static (_, _) => OnLuckyCells(static unit => unit.CritRate)) { Hero = [20073] },
        new([15], Plus(0.15 * 2), static (_, _) => OnLuckyCells(static unit => unit.CritDamage)) { Hero = [20074] },

        // Groups of one, two and three, in which the tower counts 1 and the hero 10.
        new([10], Plus(0.1 + 0.2), static (_, unit) => InGroups(() => unit.GetBuffController().GetAttackSpeedModifiers())) { Tower = [10104] },
        new([10], Plus(0.1 + 0.2), static (_, unit) => InGroups(() => unit.GetBuffController().GetAttackModifiers())) { Tower = [10114] },
        new([20, 30], Plus(0.2 + 3 + 0.2), static (board, unit) => At(board, new Vector2(-1, -1), () => TowerAndHeroInGroups(board, unit))) { Tower = [10172] },
        new([4, 20], Plus(0.2 * 11 + 0.2 * 10), static (board, _) => Around(board, static unit => unit.GetBuffController().GetAttackModifiers())
            + 10 * At(board, new Vector2(3, 1), static () => HeroUnit.GetBuffController().GetAttackModifiers())
            + 100 * At(board, new Vector2(3.1f, 1), static () => HeroUnit.GetBuffController().GetAttackModifiers())) { Tower = [10141] },
        new([10, 15, 20, 90], Plus(0.1 + 2.1 + 2.15), static (_, unit) => AmongCarousels(unit)) { Tower = [10304] },

        // What makes a tower's gifts to others greater: its third level, or a group of two but not of three.
        new([5], Plus(10), Sum<IExtraAttributePercent>(static buff => buff.ExtraModifier(1))) { Tower = [10176, 10195, 10265] },
        new([5, 2], From0To(5), static (_, unit) => ExtraInGroups(unit)) { Tower = [10177] },
        new([5, 2], From0To(10), static (_, unit) => ExtraInGroups(unit)) { Tower = [10178] },
    ];

    /// <summary>Rows that tests of their own try.</summary>
    public static readonly int[] Elsewhere =
    [
        .. BuffKindTests.Offers, .. BuffKindTests.Monsters.Select(static row => row.Id), .. BuffKindTests.Curses, .. PillShieldTests.Rows,
        10175, 20049, 20052, 20063, 20068, 20071, 20093, 20094, 30003, 30004, 7, 105, 30010, 40000,
        .. BuffKindTests.Sizes.Select(static row => row.Id),
    ];

    /// <summary>How much of something a monster leaves when it goes.</summary>
    public static double DropsOf<T>(MonsterBase monster, UnitAttributes winner) where T : PickupItemBase
    {
        Kill(monster, winner);
        return TakeDrops<T>();
    }

    private static double TakeDrops<T>() where T : PickupItemBase
    {
        var drops = PickupItemManager.Instance.Object.Children.Where(static drop => drop.IsActive && drop.Get<T>() != null).ToArray();
        Array.ForEach(drops, static drop => drop.SetActive(false));
        return drops.Length;
    }

    /// <summary>What stands in the places of three offers when the hero's own come among them.</summary>
    public static List<BuffBase> OwnOffers()
    {
        List<BuffBase> offer = [Nothing(), Nothing(), Nothing()];
        EventManager.sendEvent(EventName.Game_OnGetRandomBuffs_Modifier, offer);
        return offer.FindAll(static buff => buff.SourceID == BuffBase.HeroOfferSource);
    }

    public static double CardsAfterWaves(BuffBoard board, int waves) => board.Told(EventName.Buff_AddCard, () => EndWaves(waves));

    /// <summary>The cards that come when the same boost is picked so often.</summary>
    public static double CardsOfPicks(BuffBoard board, int picks) => board.Told(EventName.Buff_AddCard, () =>
    {
        var boost = Nothing();
        for (var i = 0; i < picks; i++)
        {
            boost.OnSelect();
            EventManager.sendEvent(EventName.Game_Buff_Activate_Effect, boost);
        }
    });

    private static double ExtraInGroups(UnitAttributes unit)
    {
        var index = unit.OwnerTransform!.Get<TowerBase>()!.m_towerIndex;
        return InGroups(() => unit.GetBuffController().With<IExtraAttributePercent>().Sum(buff => buff.ExtraModifier(index)));
    }

    // One, two and three cannons side by side.
    private static double InGroups(Func<double> value)
    {
        var sum = 0.0;
        for (var others = 0; others < 3; others++)
        {
            if (others > 0)
            {
                Field.Build(TowerType.Cannon, 1, -2, 2 * others);
            }
            sum += value();
        }
        EventManager.sendEvent(EventName.Tower_Clear, new Vector2(-1.5f, 2.5f));
        EventManager.sendEvent(EventName.Tower_Clear, new Vector2(-1.5f, 4.5f));
        return sum;
    }

    private static void EndWaves(int waves)
    {
        for (var wave = 1; wave <= waves; wave++)
        {
            EventManager.sendEvent(EventName.Game_Level_Wave_End, wave, 20);
        }
    }

    private static void StartWaves(int waves)
    {
        for (var wave = 1; wave <= waves; wave++)
        {
            EventManager.sendEvent(EventName.Game_Level_Wave_Start, wave, 20);
        }
    }

    private static double AfterWaves(int waves, Func<double> value)
    {
        EndWaves(waves);
        return value();
    }

    private static double CursesLostAfterWaves(BuffBoard board, int waves)
    {
        for (var i = 0; i < 3; i++)
        {
            EventManager.sendEvent(EventName.Game_Debuff_Card_Granted, BuffKindTests.Curses[0]);
        }
        var lost = board.Told(EventName.Buff_RemoveCard, () => EndWaves(waves));
        BuffCardManager.Instance.RemoveRandomCards(9);
        return lost;
    }

    private static double NewLuckyCells(Action happens)
    {
        var before = Count();
        happens();
        return Count() - before;

        static int Count() => World.Current.FindAll<MapSpecialGridNode>().Count;
    }

    private static void BuildAndClear(TowerType type) => BuildAndClear(type, static _ => 0);

    private static double BuildAndClear(TowerType type, Func<TowerBase, double> value, int level = 1)
    {
        var result = value(Field.Build(type, level, 4, 4));
        EventManager.sendEvent(EventName.Tower_Clear, new Vector2(4.5f, 4.5f));
        return result;
    }

    private static double CardsOfCleared(BuffBoard board, params TowerType[] types) =>
        board.Told(EventName.Buff_AddCard, () => Array.ForEach(types, BuildAndClear));

    private static void GrowAndShrink(BuffBoard board)
    {
        var tower = board.Tower;
        foreach (var (before, after) in ((int, int)[])[(2, 3), (4, 3)])
        {
            EventManager.sendEvent(EventName.Tower_UpLevel, tower.m_towerIndex, (int)tower.m_towerType, 0, before, after);
        }
    }

    // The attack of another tower, and 10 times that of the hero.
    private static double GrowthOfAll(BuffBoard board, UnitAttributes unit, Action happens)
    {
        happens();
        var growth = board.Other.GetBuffController().GetAttackModifiers();
        growth += unit == HeroUnit ? 10 * unit.GetBuffController().GetAttackModifiers() : 0;
        foreach (var row in (int[])[21001, 10902])
        {
            while (GameManager.Instance.FindPoolBuff(TowerType.Empty, row) is { } boost)
            {
                GameManager.Instance.ForceRemoveBuffFromPool(boost);
            }
            Array.ForEach(board.Units, other => other.GetBuffController().RemoveBuffs(buff => (int)buff.CsvID == row));
        }
        return growth;
    }

    // Of two new kinds, of which one goes again, and 10 times what is left when both are gone.
    private static double AttackWithKinds(BuffBoard board)
    {
        Vector2[] places = [new(4, 4), new(4, 2), new(4, 0)];
        Field.Build(TowerType.Warrior, 1, places[0].X, places[0].Y);
        Field.Build(TowerType.Warrior, 1, places[1].X, places[1].Y);
        Field.Build(TowerType.Goblin, 1, places[2].X, places[2].Y);
        Clear(places[0]);
        var result = AttackOfOther();
        Clear(places[1]);
        Clear(places[2]);
        return result + 10 * AttackOfOther();

        double AttackOfOther() => board.Other.GetBuffController().GetAttackModifiers();
    }

    private static void Clear(Vector2 place) => EventManager.sendEvent(EventName.Tower_Clear, place + new Vector2(0.5f));

    private static double Around(BuffBoard board, Func<UnitAttributes, double> value)
    {
        Vector2[] places = [new(-2, 2), new(-2, 4), new(4, 4)];
        TowerBase[] towers = [.. places.Select(static place => Field.Build(TowerType.Arrow, 1, place.X, place.Y)), board.Other];
        var sum = towers.Select((tower, i) => value(tower.m_unit) * (1 << i)).Sum();
        Array.ForEach(places, Clear);
        return sum;
    }

    private static double At(BuffBoard board, Vector2 place, Func<double> value)
    {
        var before = Hero.WorldPosition;
        Hero.WorldPosition = place;
        board.Run.Play(0.1);
        var result = value();
        Hero.WorldPosition = before;
        board.Run.Play(0.1);
        return result;
    }

    private static double NearHero(BuffBoard board, Func<UnitAttributes, double> value) =>
        At(board, new Vector2(-1, 4), () => value(board.Tower.m_unit)) + 10 * At(board, new Vector2(-1, 4.1f), () => value(board.Tower.m_unit));

    private static double OnLuckyCells(Func<UnitAttributes, double> value)
    {
        var map = TileMapHelper.Instance;
        var (x, y) = map.WorldPositionToGridIndex(new Vector2(4.5f, 4.5f));
        map.ForceGenerateSpecialTile([(x, y), (x + 1, y)]);
        return BuildAndClear(TowerType.Arrow, tower => value(tower.m_unit));
    }

    private static double TowerAndHeroInGroups(BuffBoard board, UnitAttributes unit) => InGroups(() =>
    {
        board.Run.Play(0.1);
        return unit.GetBuffController().GetAttackModifiers() + 10 * HeroUnit.GetBuffController().GetAttackModifiers();
    });

    private static double AmongCarousels(UnitAttributes unit)
    {
        Vector2[] places = [new(1, 0), new(-2, 3), new(4, 0)];
        var sum = 0.0;
        foreach (var place in places)
        {
            Field.Build(TowerType.RotatingBeam, 1, place.X, place.Y);
            sum += unit.CritRate + 10 * unit.CritDamage;
        }
        Array.ForEach(places, Clear);
        return sum;
    }

    private static BuffBase Nothing() => BuffManager.CsvIdToBuff(21010)!;

    private static double AttackOf(UnitAttributes unit) => unit.Attack.ToDoubleClamped();

    private static double ColdOf(UnitAttributes unit) => unit.GetBuffController().GetSlowModifier(0);

    private static double StunAfterHit(BuffBoard board, UnitAttributes unit) =>
        AfterHit(board, unit, static debuffs => debuffs.GetIsStun() ? 1 : 0);

    private static double InFire(UnitAttributes unit, Func<UnitAttributes, double> value) => In(ElementalTowerElement.Fire, unit, value);

    private static double InIce(UnitAttributes unit, Func<UnitAttributes, double> value) => In(ElementalTowerElement.Ice, unit, value);

    private static double In(ElementalTowerElement element, UnitAttributes unit, Func<UnitAttributes, double> value)
    {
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
        foreach (var other in board.Units)
        {
            other.GetBuffController().RemoveBuffs(static buff => (int)buff.CsvID == 20014);
        }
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
        var line = Enumerable.Range(-12, 25).Select(y => Field.Put(11, place.X, place.Y + y * 2)).ToArray();
        var first = line[12];
        if (isFirstWeak)
        {
            first.GetUnit().GetBaseStats().MaxHealthBig = BigNumber.FromDouble(1);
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
        return state(near) + 10 * state(far.GetDebuffController()!);
    }

    private static double HitInStates(BuffBoard board, UnitAttributes unit, params AbnormalState[] states)
    {
        var monster = board.Near(unit);
        foreach (var state in states)
        {
            monster.GetUnit().AddDebuff(state == AbnormalState.Stun ? new StunDebuff().Begin(9, 0, null, 1, 0) : new MoveSpeedDebuff().Begin(0.1f, 9, 0));
        }
        return Hit(unit, monster);
    }

    private static double SpeedAfterHit(BuffBoard board, UnitAttributes unit)
    {
        var before = unit.AttackSpeed;
        Hit(unit, board.Near(unit));
        return board.Over(6, () => unit.AttackSpeed / before - 1);
    }

    // Of a thousand points.
    private static double HitAtHealth(BuffBoard board, UnitAttributes unit, double ratio, EnemyType rank = EnemyType.Normal)
    {
        var monster = board.Near(unit, health: 1000, rank: rank);
        DamageStruct damage = new((int)Math.Round(1000 - ratio * 1000), false, UnitType.Other, AbnormalState.None, Vector2.Zero);
        monster.GetUnit().ApplyDamage(null, ref damage);
        return Hit(unit, monster);
    }

    private static double LostAfterAreaHit(BuffBoard board, UnitAttributes unit, double seconds)
    {
        var monster = board.Near(unit, 0.5f);
        unit.OnAoeHit(unit, [monster.GetUnit()]);
        var lost = board.Lost(monster, unit, seconds);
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
        return struck.GetDebuffController()!.GetIsStun() ? double.NaN : board.Over(2, () => near.GetDebuffController()!.GetIsStun() ? 1 : 0);
    }

    private static double GrowthAfterWins(BuffBoard board, UnitAttributes unit, int wins, Func<UnitAttributes, double> value)
    {
        unit.OnAttack(unit);
        var before = value(unit);
        board.Win(unit, wins);
        return value(unit) / before;
    }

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
        EventManager.sendEvent(EventName.Game_Add_Active_Pickaxe);
        EventManager.sendEvent(EventName.Buff_AddCard, (int)ActiveItemID.Pickaxe);
        var hand = GameManager.Instance.Hand;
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
        GameManager.Instance.Hand.RemoveActiveItem(ActiveItemID.Pickaxe, 0);
        return unit.Attack.ToDoubleClamped();
    }
}
