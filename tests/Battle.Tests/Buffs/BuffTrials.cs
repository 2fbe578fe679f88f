using System.Numerics;
using Game;
using static Battle.Tests.BuffBoard;
using static Battle.Tests.BuffTrial;

namespace Battle.Tests;

/// <summary>One line for the rows of a kind. New rows need a place here.</summary>
internal static class BuffTrials
{
    private const int AttackOfTowers = 2;

    // At two borders, and just beyond them.
    private static readonly float[] Distances = [3, 3.1f, 5, 5.1f];

    public static readonly BuffTrial[] All =
    [
        // Numbers of fighters.
        new(Harder, static (_, unit) => AttackOf(unit))
        {
            Says = "harder", Tower = [2, 10012], AllTowers = [10902, 21001], Hero = [4, 20023], HeroAndTower = [20014],
        },
        new(Harder, static (_, unit) => unit.AttackSpeed) { Says = "faster", Tower = [3] },
        new(Harder, static (_, unit) => HealthOf(unit)) { Says = "more health", Hero = [5] },
        new(Percent, static (_, unit) => OfBasic(unit, AttackOf))
        {
            Says = "attack basic", AllTowers = [30005], Hero = [30001], HeroAndTower = [30011], Affixes = [2, 5, 6, 7],
        },
        new(Times(static n => GameData.Instance.CurWeaponAtkType == 1 ? 1 + n[0] / 100 : 1), static (_, unit) => AttackOf(unit)) { Hero = [30003] },
        new(Times(static n => GameData.Instance.CurWeaponAtkType == 2 ? 1 + n[0] / 100 : 1), static (_, unit) => AttackOf(unit)) { Hero = [30004] },
        new(Percent, static (_, unit) => OfBasic(unit, static unit => unit.AttackSpeed))
        {
            Says = "attack speed basic", AllTowers = [20050, 30006], Hero = [20032, 30002], Affixes = [10, 11],
        },
        new(Percent, static (_, unit) => OfBasic(unit, HealthOf)) { Says = "health basic", Hero = [20028], Affixes = [4] },
        // A player level is worth a hundredth.
        new(Percent, static (_, unit) => unit.CalculateAttackValue(null).Factor) { Says = "player levels", Tower = [10103, 10151, 10303], AllTowers = [20005] },
        new(Number, static (_, unit) => unit.CalculateAttackValue(null).Points.ToDoubleClamped())
        {
            Says = "attack basic", AllTowers = [21007], Affixes = [1, 14],
        },
        new(Number, static (_, unit) => HealthOf(unit) / unit.GetBuffController().GetHealthModifierFactor())
        {
            Says = "health basic", Hero = [20022], Affixes = [3],
        },
        new(Percent, static (_, unit) => unit.CritRate)
        {
            Says = "critical chance", Tower = [10080, 10091, 10130, 10155], AllTowers = [20084], Hero = [20016], Affixes = [8, 12],
        },
        new(Percent, static (_, unit) => unit.CritDamage) { Says = "critical damage", AllTowers = [21006], Hero = [20001], Affixes = [9, 13] },
        new(Plus(static n => n[0] + n[1] / 10), static (_, unit) => unit.CritRate * 100 + unit.CritDamage * 10)
        {
            Says = "critical chance damage", Tower = [10181],
        },
        new(Number, static (_, unit) => unit.AttackRange) { Tower = [10064, 10112, 10161, 10180, 10220, 10300, 10314] },
        new(Plus(1), static (_, unit) => unit.AttackRepeatCount) { Tower = [10020, 10102, 10163, 10222], AllTowers = [20081], Hero = [20018] },
        new(Plus(static n => n[1]), static (_, unit) => unit.AttackRepeatCount) { Tower = [10081] },
        new(Plus(2), static (_, unit) => unit.AttackRepeatCount) { Hero = [21017] },
        // One cell around.
        new(Plus(static n => 10 + n[^1] / 100), static (_, unit) => unit.SplashRange * 10 + unit.SplashDamage)
        {
            Tower = [10033, 10054, 10120, 10224], Hero = [20012],
        },
        new(Number, static (_, unit) => unit.AoeRangeBonus) { Tower = [10021, 10152] },
        new(Percent, static (_, unit) => unit.AoeDamageBonus) { Tower = [10060] },
        new(Harder, static (board, unit) => LostByElite(board, unit))
        {
            Says = "elites bosses harder", Tower = [10032, 10051], AllTowers = [20044], Hero = [20003], HeroAndTower = [21015],
        },
        new(Harder, static (_, unit) => HealthFromDrink(unit)) { Says = "recovers more", Hero = [21002] },
        new(Harder, static (_, unit) => unit.MoveSpeed) { Says = "runs faster", Hero = [21008] },
        new(Times(static n => 1 - n[0] / 100), static (_, unit) => 1 - unit.DamageReduction) { Says = "less damage", Hero = [20036] },
        new(Plus(static n => 0.7 * n[0] / 100), static (_, unit) => unit.GetBuffController().GetSlowModifier(0.3f)) { Tower = [10210] },
        new(Number, static (_, unit) => unit.GetBuffController().GetSlowDurationModifier(1)) { Tower = [10211] },
        new(Plus(static n => 2 * n[0] / 100), static (_, unit) => unit.GetBuffController().GetSlowModifier(0)) { Tower = [10214] },
        new(Percent, Sum<ICooperativeChanceModifier>(static buff => buff.GetCooperativeChanceBonus())) { Tower = [10221] },
        new(Plus(0), static (_, unit) => AttackOf(unit)) { Hero = [21010, 21016] },

        // Monsters that come from now on.
        new(Harder, static (board, unit) => HealthOf(board.Near(unit, rank: EnemyType.Elite).GetUnit())) { Says = "more health", Monsters = [101, 102] },
        new(Percent, static (board, unit) => OfBasic(board.Near(unit, rank: EnemyType.Elite).GetUnit(), HealthOf))
        {
            Says = "health basic", Monsters = [50015],
        },
        new(Plus(static n => -n[0] / 100), static (board, unit) => OfBasic(board.Near(unit, rank: EnemyType.Boss).GetUnit(), HealthOf))
        {
            Says = "health basic", Monsters = [21005, 30008],
        },
        new(Percent, static (board, unit) => OfBasic(board.Near(unit).GetUnit(), PaceOf)) { Says = "speed basic", Monsters = [103, 50100] },
        new(Plus(static n => -n[0] / 100), static (board, unit) => OfBasic(board.Near(unit, isFlying: true).GetUnit(), PaceOf))
        {
            Says = "speed basic", Monsters = [20013, 21014, 30009],
        },
        new(Plus(static n => -n[0] / 100), static (board, unit) => OfBasic(board.Near(unit).GetUnit(), BlowOf))
        {
            Says = "attack basic", Monsters = [21004, 30007],
        },

        // Six of ten leave one from the start.
        new(static (n, _) => 0.6 + n[0] / 100, static (board, unit) => StardropsOfOne(board, unit)) { Values = [39.9f], Monsters = [7, 105, 30010] },
        // For each order in the hand.
        new(Percent, static (board, unit) => OfBasic(board.Near(unit).GetUnit(), HealthOf))
        {
            Says = "health basic", Cards = [50001, 50002, 50005, 50006, 50007, 50008, 50009, 50010, 50011, 50012, 50014],
        },

        // Shots.
        new(Plus(1), static (_, unit) => unit.ProjectileCount)
        {
            Tower = [10023, 10030, 10041, 10061, 10101, 10110, 10124, 10133, 10150, 10162, 10182, 10301, 10310], Hero = [20006, 20008, 20020],
        },
        new(Times(static _ => 2), static (_, unit) => unit.ProjectileSize) { Tower = [10073, 10200], Hero = [20002] },
        new(Number, static (_, unit) => unit.ProjectileRange) { Tower = [10090] },
        new(Plus(1), static (_, unit) => unit.GetBuffController().GetProjectilePierceChance() ? 1 : 0) { Tower = [10100, 10122] },
        new(Times(static n => (1 + n[0] / 100) * (1 + n[1] / 100)), static (_, unit) => unit.GetProjectileSpeed(10) * unit.AttackSpeed) { Tower = [10270] },
        // Over ten cells.
        new(Plus(static n => n[0] / 100 * (10 - n[1])), static (_, unit) => Enumerable.Range(0, 100).Sum(step => BoostOfWave(unit, (step + 0.5f) / 10) / 10))
        {
            Tower = [10271, 10273],
        },
        new(Number, static (_, unit) => unit.GetBuffController().GetProjectileStayDutation()) { Tower = [10311] },
        new(Percent, static (_, unit) => unit.GetBuffController().GetConnectionCoefBonus()) { Tower = [10290] },
        new(Plus(static n => n[0] * 10 + n[1] / 100), static (_, unit) => unit.GetBuffController().GetConnectionRangeBonus() * 10
            + unit.GetBuffController().GetConnectionCoefBonus()) { Tower = [10292] },

        // Sparks jump along a line of monsters, from its middle: to six without boosts, with a tenth less each time, which makes 4.5 hits.
        new(Plus(static n => 15 * (0.1 - n[0] / 100)), static (board, unit) => LostByLine(board, unit)) { Tower = [10250] },
        new(Plus(static n => Enumerable.Range(0, (int)n[0]).Sum(hop => n[1] / 100 - 0.1 * hop)), static (board, unit) => LostByLine(board, unit))
        {
            Tower = [10251],
        },
        new(Plus(static n => 2 * n[0] / 100), static (board, unit) => LostByLine(board, unit, isFirstWeak: true)) { Values = [2, 70], Tower = [10253] },
        // Each as hard as the first, side lines too.
        new(Plus(static n => 6 + n[0] + n[1] - 4.5), static (board, unit) => LostByLine(board, unit)) { Tower = [10254] },

        // States.
        new(From0To(static n => Math.Floor(n[0]) * n[1] / 100), static (board, unit) => LostAfterHit(board, unit)) { Tower = [10040, 10062, 10188] },
        new(From0To(2), static (board, unit) => BurningAfterBurntMonster(board, unit)) { Values = [1.5f, 2.5f], Tower = [10043] },
        new(From0To(static n => n[^1]), static (board, unit) => AfterHit(board, unit, static debuffs => debuffs.GetIsStun() ? 1 : 0))
        {
            Tower = [10011, 10050, 10074, 10156, 10223, 10313], Hero = [20007],
        },
        new(From0To(static n => n[^2] / 100 * n[^1]), static (board, unit) => AfterHit(board, unit, static debuffs => debuffs.GetMoveSpeed()))
        {
            Tower = [10070, 10165, 10189, 10215, 10272, 10291, 10302], Hero = [20011],
        },
        new(From0To(static n => Math.Floor(n[0]) * n[1] / 100), static (board, unit) => HealthLostAfterHit(board, unit)) { Tower = [10072, 10157] },
        new(From0To(static n => n[1] / 100 * n[2]), static (board, unit) => AfterHit(board, unit, static debuffs => debuffs.GetDamageModifier(null)))
        {
            Tower = [10082], Hero = [20051],
        },
        new(From0To(static n => 10 / n[0] * n[1]), static (board, unit) => LostByTenHits(board, unit)) { Tower = [10293] },
        new(From0To(static n => n[2] * (n[0] + n[1] * 10) / 100), static (board, unit) => AfterHit(board, unit, debuffs =>
            debuffs.GetMoveSpeed() + debuffs.GetDamageModifier(unit) * 10 + debuffs.GetDamageModifier(null) * 100)) { Tower = [10252] },
        new(From0To(static n => n[1] / 100), static (board, unit) => StateNear(board, unit, static debuffs => debuffs.GetMoveSpeed()))
        {
            Tower = [10010, 10170],
        },
        new(From0To(static n => n[1] / 100), static (board, unit) => StateNear(board, unit, static debuffs => debuffs.GetDamageModifier(null)))
        {
            Tower = [10174],
        },

        // Damage.
        new(Times(static n => 1 + 2 * n[0] / 100), static (board, unit) => HitInStates(board, unit, AbnormalState.Slow, AbnormalState.Stun))
        {
            Tower = [10083, 10113, 10121, 10154, 10203], Hero = [20017],
        },
        new(Harder, static (board, unit) => HitInStates(board, unit, AbnormalState.Stun)) { Tower = [10052], Hero = [20021] },
        new(Harder, static (board, unit) => HitInStates(board, unit, AbnormalState.Slow)) { Tower = [10071, 10160], HeroAndTower = [21012] },
        new(From0To(static n => n[1] / 100 * n[2]), static (board, unit) => SpeedAfterHit(board, unit)) { Tower = [10031, 10111, 10183], Hero = [20009] },
        new(Plus(static n => n[1] * 100), static (board, unit) => HitAtHealth(board, unit, 0.71) + HitAtHealth(board, unit, 0.7)) { Tower = [10042] },
        new(Plus(static n => n[0] * Math.Floor(5.9 / n[1])), static (board, unit) => Hit(unit, board.Near(unit, 5.9f)) + Hit(unit, board.Near(unit, 1.9f)))
        {
            Tower = [10063],
        },
        new(Plus(static n => 100 * (n[1] - 1)), static (board, unit) => Hit(unit, board.Near(unit, 5.1f)) + Hit(unit, board.Near(unit, 4.9f)))
        {
            Tower = [10125],
        },
        new(From0To(static n => n[^1]), static (board, unit) => HealthSentHome(board, unit))
        {
            Tower = [10053, 10093, 10123, 10132, 10153, 10164, 10312], Hero = [20080], HeroAndTower = [20095],
        },
        new(From0To(100), static (board, unit) => HealthSentHome(board, unit)) { Hero = [20010] },
        new(From0To(0.5), static (board, unit) => Strike(unit, board.Near(unit)) is { ShouldKnockback: true } hit
            ? hit.KnockbackDistance * hit.ImpactDirection.Y : 0) { Tower = [10092] },
        new(From0To(static n => n[1] / 100), static (board, unit) => LostAfterAreaHit(board, unit, 1)) { Tower = [10201], Hero = [20019] },
        new(From0To(static n => n[1] * n[2] / 100), static (board, unit) => LostAfterAreaHit(board, unit, 3)) { Tower = [10022] },
        new(From0To(static n => n[2]), static (board, unit) => StunnedAfterAreaHit(board, unit)) { Tower = [10212] },

        // Wins and defeats.
        new(Plus(static n => 20 * n[0] / 100), static (board, unit) => GrowthAfterWins(board, unit, 20, AttackOf)) { Tower = [10134, 10135] },
        new(Plus(static n => Math.Floor(20 / n[1]) * n[0] / 100), static (board, unit) => GrowthAfterWins(board, unit, 20, AttackOf)) { Hero = [20060] },
        new(From0To(1), static (board, unit) => DropsOf<HealthPotionPickupItem>(board.Near(unit), unit)) { Hero = [20004] },
        new(Plus(static n => -2 * n[0] / 100), static (board, unit) => GrowthAfterWins(board, unit, 2, static unit => unit.AttackInterval)) { Tower = [10131] },
        new(Plus(1), static (board, unit) => HealthAfterFall(board, unit)) { Hero = [20027] },
        new(From0To(static n => n[0] / 100), static (board, unit) => AfterFall(board, unit, 0.1, static monster => 1 - monster.GetUnit().HealthRatio) / 0.1)
        {
            Hero = [20030],
        },
        new(From0To(static n => n[0]), static (board, unit) => AfterFall(board, unit, 4, static monster => monster.GetDebuffController()!.GetIsStun() ? 1 : 0))
        {
            Hero = [20031],
        },
        // One card, one level.
        new(From0To(static n => Math.Floor(7 / n[0]) * 11), static (board, unit) => board.Told(EventName.Buff_UpgradeTowerCards, () =>
        {
            board.Win(unit, 7);
            board.Run.Play(1);
        })) { Values = [3, 1, 1], Battle = [20099] },

        // The shield of a bear on his third level: a tenth of the hero's health for three seconds.
        new(static (n, _) => n[1] / 100 * n[2], static (board, unit) => ShieldOf(board, unit)) { Tower = [10325] },
        new(Plus(static n => n[0] / 10), static (board, unit) => ShieldOf(board, unit)) { Tower = [10321] },
        new(Plus(static n => 3 * n[0] / 100), static (board, unit) => ShieldOf(board, unit)) { Tower = [10322] },
        new(Plus(static n => 2 * n[0] / 10), static (board, unit) => ShieldOf(board, unit)) { Tower = [10326] },
        new(Times(static n => 1 + 2 * n[1] / 100), static (board, unit) => UnderShield(board, unit, static () =>
        {
            for (var attack = 0; attack < 6; attack++)
            {
                HeroUnit.OnAttack(HeroUnit);
            }
            return HeroUnit.AttackSpeed;
        })) { Tower = [10320] },
        new(Plus(static n => n[0] / 100 + n[1] / 10), static (board, unit) => UnderShield(board, unit, static () => HeroUnit.CritRate + 10 * HeroUnit.CritDamage))
        {
            Tower = [10323],
        },
        new(From0To(static n => n[2] / 100), static (board, unit) =>
        {
            var monster = board.Near(HeroUnit);
            return UnderShield(board, unit, () =>
            {
                Hero.Get<RoleBase>()!.TakeDamage(null, new DamageStruct(HeroUnit.ShieldBig, false, UnitType.Enemy, AbnormalState.None, Vector2.Zero));
                return board.Lost(monster, HeroUnit, 0);
            });
        }) { Tower = [10324] },

        // What towers make.
        new(Plus(static n => -n[0]), static (_, unit) => Cooldown(unit, 100)) { Tower = [10143, 10204, 10900] },
        new(Plus(static n => n[1]), Sum<ISnookerProduce>(static buff => buff.GetNookerProduceCount())) { Tower = [10202] },
        new(Percent, Sum<IGoldSummonerActivationDurationModifier>(static buff => buff.ModifyActivationDurationPercent())) { Tower = [10230] },
        new(Percent, Sum<IGoldSummonerRewardModifier>(static buff => buff.ModifyRewardPercent())) { Tower = [10233] },
        new(Percent, Sum<IGoldSummonerCooldownDurationModifier>(static buff => buff.ModifyCooldownDurationPercent())) { Tower = [10234] },
        new(Percent, Sum<IExpSummonerKillBonusExpModifier>(static buff => buff.ModifyKillBonusExpPercent())) { Tower = [10241] },
        new(Plus(static n => 2 * (n[1] - 1)), static (_, unit) => Capsules(unit).Sum(static card => card % 10)) { Tower = [10282] },
        new(Plus(static n => n[0] - 1), static (_, unit) => Capsules(unit).Sum(static card => card % 10)) { Tower = [10285] },
        new(Plus(101), static (_, unit) => Capsules(unit) is var cards ? cards.Count * 100 + cards.Sum(static card => card % 10) : 0) { Tower = [10283] },

        // The hero's own. The first meteor falls at once.
        new(From0To(static n => (1 + Math.Floor(21 / n[0])) * n[1] / 100), static (board, _) => board.Told(
            EventName.Game_Triggered_Meteor, () => WaitForMeteors(board, 21)))
        {
            Hero = [20025],
        },
        new(From0To(static n => Math.Floor(25 / n[0]) * n[1] * n[2] / 100), static (board, _) => board.Told(
            EventName.Game_Triggered_Fire_Orbit, () => board.Run.Play(25)))
        {
            Hero = [20026],
        },
        new(From0To(static n => Math.Floor(17 / n[0]) * n[1] * n[2] / 10000), static (board, _) => board.Told(
            EventName.Game_Triggered_Chain_Lightning, () => board.Run.Play(17)))
        {
            Hero = [20043],
        },
        new(Times(static n => 1 + n[0] / 200), static (_, unit) => AtHalfHealth(unit, static unit => unit.AttackSpeed)) { Hero = [20057] },
        new(Plus(static n => Math.Floor(50 / n[1]) * n[0] / 100), static (_, unit) => AtHalfHealth(unit, static unit => OfBasic(unit, AttackOf)))
        {
            Says = "attack basic health lost", Hero = [20079],
        },
        new(Times(static n => 1 + 2 * n[0] / 100), static (_, unit) => AttackOf(unit)) { Hero = [20082] },
        new(From0To(static n => (1 + Math.Floor((12 - n[0]) / n[2])) * n[1] / 100), static (board, _) => board.Told(
            EventName.Game_Role_HealthRecovery, () => board.Run.Play(12.1)))
        {
            Hero = [40000],
        },
        new(Plus(1), Sum<SoulStateTriggerBuff>(static _ => 1)) { Hero = [20083] },
        new(From0To(Hand.AnyTower), static (board, _) => board.Told(
            EventName.Buff_AddCard, static () => EventManager.sendEvent(EventName.Game_Role_Resurrection))) { Hero = [20055] },
        new(From0To(1), static (_, _) =>
        {
            EventManager.sendEvent(EventName.Game_Role_Injured);
            return TakeDrops<HealthPotionPickupItem>();
        }) { Hero = [20029] },
        new(From0To(2), static (_, _) => ShovelsOfTwoPickaxes()) { Values = [1], Hero = [20042] },
        new(Harder, static (_, unit) => WithPickaxe(unit)) { HeroAndTower = [21013] },

        // Fire and ice.
        new(Harder, static (_, unit) => InFire(unit, AttackOf) / InIce(unit, AttackOf)) { Tower = [10185, 10187] },
        new(From0To(static n => n[0] / 100), static (_, unit) => InIce(unit, ColdOf) + InFire(unit, ColdOf) * 10) { Tower = [10186] },
        new(Plus(static n => n[0] * 100 - 100 + n[1]), static (board, unit) => InFire(unit, _ => HitAtHealth(board, unit, 0.15) + StunAfterHit(board, unit))
            + InIce(unit, _ => HitAtHealth(board, unit, 0.15) + StunAfterHit(board, unit))) { Tower = [10184] },

        // What is picked, and how often.
        new(From0To(21), static (board, _) => board.TakeTold(EventName.Buff_AddTower)) { Battle = [1, 10240] },
        new(From0To(1), static (board, _) => board.TakeTold(EventName.Tower_GoldSummoner_Add)) { Tower = [10231] },
        new(From0To(1), static (board, _) => board.Times(EventName.Buff_AddCard, () => PickAgain(4))) { Battle = [20048] },
        new(Plus(static n => n[1] / 100 * (1 + 3 + Math.Min(6, n[2]))), static (board, unit) => new[] { 3, 4, 6 }.Sum(picks =>
        {
            PickAgain(picks);
            return board.Harder(unit);
        })) { Hero = [20056] },
        new(From0To(2), static (board, _) => board.Told(
            EventName.Game_OnSpecialBuffSelectedEnd, static () => EventManager.sendEvent(EventName.Game_OnSpecialBuffSelected)))
        {
            Values = [0, 100, 0], Battle = [20058],
        },
        new(Times(static n => 1 + n[1] / 100), static (board, unit) => GrowthAfterUnseenPicks(board, unit)) { Battle = [20064] },
        new(From0To(Hand.AnyTower), static (board, _) => board.Told(EventName.Buff_AddCard, static () =>
        {
            TakeUnseen(1);
            TakeUnseen(2);
        })) { Battle = [20065] },
        new(From0To(3), static (_, _) => OwnOffers().Distinct().Count()) { Battle = [20076] },

        // At the third, sixth and ninth pick, not only at the second.
        new(Plus(2), static (board, _) => WithSkill(20048, [2, 1, 1], () => board.Times(EventName.Buff_AddCard, static () => PickAgain(12))))
        {
            Hero = [20049],
        },

        // The number of a card tells which one it is.
        new(From0To(4 * Hand.AnyTower), static (board, _) => WithSkill(20086, [1, 0, 1], () => CardsAfterWaves(board, 4))) { Values = [100], Hero = [20052] },
        new(From0To(static n => 4 * n[1] * Hand.AnyTower), static (board, _) => WithSkill(20086, [1, 0, 1], () => CardsAfterWaves(board, 4)))
        {
            Values = [100, 2, 0, 1], Hero = [20071],
        },
        new(From0To(static n => Math.Floor(12 / n[0])), static (board, _) => board.Times(EventName.Buff_AddCard, static () => EndWaves(12))) { Hero = [20039] },
        new(From0To(6 * Hand.CardOrTower), static (board, _) => CardsAfterWaves(board, 6)) { Hero = [20085] },
        new(From0To(6 * Hand.AnyTower), static (board, _) => CardsAfterWaves(board, 6)) { Hero = [20086, 20059] },
        new(From0To(6 * Hand.AnyCard), static (board, _) => CardsAfterWaves(board, 6)) { Hero = [20087], Tower = [10140] },
        new(From0To(6 * Hand.SpadeOrPickaxe), static (board, _) => CardsAfterWaves(board, 6)) { Hero = [20088] },
        new(From0To(static n => Math.Floor(6 / n[0]) * Hand.TowerOffer), static (board, _) => CardsAfterWaves(board, 6)) { Hero = [20089] },
        new(From0To(110 * 6), static (board, _) => CardsAfterWaves(board, 6)) { Hero = [21003] },
        new(From0To((int)ActiveItemID.Pickaxe * 6), static (board, _) => CardsAfterWaves(board, 6)) { Hero = [20015] },
        new(From0To((int)ActiveItemID.Pickaxe * 6), static (board, _) => CardsAfterWaves(board, 6)) { Values = [100, 100], Hero = [20045] },
        // Some are shovels and some are pickaxes.
        new(From0To(1), static (board, _) => CardsAfterWaves(board, 30) is > 30 and < 60 ? 1 : 0) { Hero = [20069] },
        new(From0To(static n => Math.Floor(8 / n[0])), static (board, _) => board.Times(EventName.Game_Add_Active_Bomb, () => EndWaves(8))) { Hero = [20040] },
        new(From0To(static n => Math.Floor(8 / n[0])), static (board, _) => board.Times(EventName.Game_Add_Active_Madness_Potion, () => EndWaves(8)))
        {
            Hero = [20041],
        },
        new(From0To(static n => Math.Floor(5 / n[0])), static (board, _) => CursesLostAfterWaves(board, 5)) { Hero = [21011] },
        new(Plus(static n => 7 * n[0] / 100), static (board, unit) => AfterWaves(7, () => board.Harder(unit))) { Hero = [20090] },
        new(Plus(static n => 7 * n[0] / 100), static (_, unit) => AfterWaves(7, () => unit.CritRate)) { Hero = [20091] },
        new(Plus(static n => 7 * n[0] / 100), static (board, unit) => AfterWaves(7, () => board.Faster(unit))) { Hero = [20092] },
        new(From0To(static n => 2 * n[0]), static (_, _) => NewLuckyCells(static () => StartWaves(2))) { Values = [2, 2], Hero = [20062] },

        // Only the first wave begins a battle.
        new(From0To((int)ActiveItemID.Pickaxe + 140), static (board, _) => board.Told(EventName.Buff_AddCard, static () => StartWaves(3))) { Battle = [10142] },
        new(From0To(171), static (board, _) => board.Told(EventName.Buff_AddTower, static () => StartWaves(3))) { Battle = [10173] },
        new(From0To(Hand.AnyTower), static (board, _) => board.Told(EventName.Buff_AddCard, static () => StartWaves(3))) { Battle = [10280], Hero = [20054] },
        new(From0To(21 + 31 + 11 + 41 + 51), static (board, _) => board.Told(EventName.Buff_AddTower, static () => StartWaves(3))) { Hero = [20067] },

        // What is built, grows and goes.
        new(From0To(1), static (board, _) => Math.Sign(NewLuckyCells(() =>
        {
            Field.Build(TowerType.Obstacles, 1, 0, 6);
            EventManager.sendEvent(EventName.Tower_Clear_ByActiveItem, new Vector2(0.5f, 6.5f));
            board.Run.Play(1);
        }))) { Battle = [20063] },
        new(From0To(Hand.AnyTower), static (board, _) => board.Told(EventName.Buff_AddCard, static () => BuildAndClear(TowerType.Arrow)))
        {
            Battle = [10013, 10171, 10191],
        },
        new(From0To(Hand.AnyCard), static (board, _) => board.Told(EventName.Buff_AddCard, static () => BuildAndClear(TowerType.Arrow))) { Hero = [20053] },
        new(Plus(static n => n[1] - 1), static (_, _) => BuildAndClear(TowerType.Arrow, static tower => tower.m_towerLevel)
            + BuildAndClear(TowerType.Arrow, static tower => tower.m_towerLevel, level: 4)) { Hero = [20033] },
        new(From0To(21), static (board, _) => board.Told(EventName.Buff_AddTower, () => GrowAndShrink(board))) { AllTowers = [20034] },
        new(From0To((int)ActiveItemID.Pickaxe * 2), static (board, _) => CardsOfCleared(board, TowerType.Obstacles, TowerType.ObstaclesStone, TowerType.Arrow))
        {
            Hero = [21009],
        },
        new(From0To(Hand.AnyTower * 2), static (board, _) => CardsOfCleared(board, TowerType.Obstacles, TowerType.ObstaclesStone, TowerType.Arrow))
        {
            Hero = [20075],
        },
        // From level 2 to 3.
        new(Plus(static n => -2 * n[0]), static (board, unit) =>
        {
            GrowAndShrink(board);
            return Cooldown(unit, 100);
        }) { Tower = [10144, 10284] },
        new(From0To(60), static (board, _) => board.Told(EventName.Tower_CurrentCDModifier, static () =>
        {
            BuildAndClear(TowerType.Arrow);
            BuildAndClear(TowerType.Cannon);
        })) { Battle = [10281] },
        new(Number, Sum<IGoldSummonerMaxActiveCountModifier>(static buff => buff.ModifyMaxActiveCount())) { Tower = [10232] },
        // The hero counts ten times.
        new(Plus(static n => 11 * n[0] / 100), static (board, unit) => GrowthOfAll(board, unit, () => GrowAndShrink(board))) { Hero = [20061] },
        new(Plus(static n => 11 * Math.Min(12, n[1]) * n[0] / 100), static (board, unit) => GrowthOfAll(board, unit, static () =>
        {
            for (var i = 0; i < 12; i++)
            {
                BuildAndClear(TowerType.Warrior);
            }
        })) { Hero = [20070] },
        new(Plus(static n => 2 * n[0] / 100), static (board, _) => AttackWithKinds(board)) { Hero = [20066] },
        new(From0To(static n => n[0]), static (board, _) => PicksForBuilding(board)) { Hero = [20068] },
        new(Plus(static n => n[^1] / 100), static (_, unit) => OfBasic(unit, AttackOf)) { Says = "attack basic", AllTowers = [30504] },
        OnCells(30506, TowerType.Crystal), OnCells(30508, TowerType.RocketLauncher), OnCells(30509, TowerType.Cake),
        new(Plus(static n => n[0] + 2), static (board, unit) => unit.GetBuffController().With<IStoveProduce>().Sum(static buff => buff.GetMaxExpProduceCount(0))
            + 100 * GrowthOfAll(board, unit, () => unit.GetBuffController().With<IStoveProduce>().ToList().ForEach(static buff => buff.OnProduceCompleted())))
        {
            Tower = [10901],
        },

        // What towers give to others: one that touches counts 1, others in its column and in its row 2 and 8, one elsewhere 4.
        new(Plus(static n => 11 * n[0] / 100), static (board, _) => Around(board, static unit => unit.CritRate)) { Tower = [10260] },
        new(Plus(static n => 11 * n[0] / 100), static (board, _) => Around(board, static unit => unit.CritDamage)) { Tower = [10261] },
        new(Plus(static n => 11 * n[0] / 100), static (board, _) => Around(board, board.Harder)) { Tower = [10262, 10264] },
        new(Plus(static n => 11 * n[0]), static (board, _) => Around(board, static unit => unit.AttackRange)) { Tower = [10263] },
        new(Percent, static (board, _) => Around(board, static unit => unit.CritRate)) { Tower = [10190] },
        new(Percent, static (board, _) => Around(board, static unit => unit.CritDamage)) { Tower = [10192] },
        new(Percent, static (board, _) => Around(board, board.Harder)) { Tower = [10193] },
        new(Percent, static (board, _) => Around(board, board.Faster)) { Tower = [10194, 10196] },
        // Exactly at the border stand one that was there before and one that came later.
        new(Plus(static n => 9 * n[1] / 100), static (board, _) => Around(board, static unit => unit.CritRate)) { Tower = [10213] },

        // What the hero gives.
        new(Plus(static n => n[1] / 100 * Distances.Count(distance => distance <= n[0])), static (board, _) => NearHero(board, board.Harder))
        {
            Hero = [20035],
        },
        new(Plus(static n => n[1] / 100 * Distances.Count(distance => distance <= n[0])), static (board, _) => NearHero(board, static unit => unit.CritRate))
        {
            Hero = [20096],
        },
        new(Plus(static n => n[1] / 100 * Distances.Count(distance => distance <= n[0])), static (board, _) => NearHero(board, static unit => unit.CritDamage))
        {
            Hero = [20097],
        },
        new(Plus(static n => n[1] / 100 * Distances.Count(distance => distance <= n[0])), static (board, _) => NearHero(board, board.Faster))
        {
            Hero = [20098],
        },
        new(Plus(static n => 2 * n[0] / 100), static (board, unit) => At(board, new Vector2(-3, 1), () => board.Harder(unit))
            + 10 * At(board, new Vector2(4, -6), () => board.Harder(unit))) { Hero = [20078] },
        new(Plus(static n => 2 * n[0] / 100), static (board, _) => OnLuckyCells(board.Harder)) { Hero = [20072] },
        new(Plus(static n => 2 * n[0] / 100), static (_, _) => OnLuckyCells(static unit => unit.CritRate)) { Hero = [20073] },
        new(Plus(static n => 2 * n[0] / 100), static (_, _) => OnLuckyCells(static unit => unit.CritDamage)) { Hero = [20074] },

        // Groups of one, two and three, in which the tower counts 1 and the hero 10.
        new(Plus(static n => 3 * n[0] / 100), static (board, unit) => InGroups(() => board.Faster(unit))) { Tower = [10104] },
        new(Plus(static n => 3 * n[0] / 100), static (board, unit) => InGroups(() => board.Harder(unit))) { Tower = [10114] },
        new(Plus(static n => (2 * n[1] + 10 * n[2]) / 100), static (board, unit) => At(board, new Vector2(-1, -1), () => TowerAndHeroInGroups(board, unit)))
        {
            Tower = [10172],
        },
        new(Plus(static n => 21 * n[1] / 100), static (board, _) => Around(board, board.Harder)
            + 10 * At(board, new Vector2(3, 1), () => board.Harder(HeroUnit))
            + 100 * At(board, new Vector2(3.1f, 1), () => board.Harder(HeroUnit))) { Tower = [10141] },
        new(Plus(static n => (4 * n[0] + 20 * n[2]) / 100), static (_, unit) => AmongCarousels(unit)) { Tower = [10304] },

        // The other tower counts 1.
        new(Plus(static n => (2 * n[0] + 10 * n[1]) / 100), static (board, _) => InGroups(() => board.Harder(board.Other.m_unit) + 10 * board.Harder(HeroUnit)))
        {
            Tower = [10175],
        },

        // What makes a tower's gifts to others greater: its third level, or a group of two but not of three.
        new(Plus(static n => 2 * n[0]), Sum<IExtraAttributePercent>(static buff => buff.ExtraModifier(1))) { Tower = [10176, 10195, 10265] },
        new(From0To(static n => 2 * n[2]), static (_, unit) => ExtraInGroups(unit)) { Tower = [10177] },
        new(From0To(static n => 2 * n[1]), static (_, unit) => ExtraInGroups(unit)) { Tower = [10178] },
    ];

    /// <summary>Rows that tests of their own try: one wants more waves, and the highest level of towers stays for the battle.</summary>
    public static readonly int[] Elsewhere = [20093, 20094];

    /// <summary>How much of something a monster leaves when it goes.</summary>
    public static double DropsOf<T>(MonsterBase monster, UnitAttributes winner) where T : PickupItemBase
    {
        Kill(monster, winner);
        return TakeDrops<T>();
    }

    private static double StardropsOfOne(BuffBoard board, UnitAttributes unit)
    {
        const int Monsters = 100;
        Chance.Seed(1);
        return Enumerable.Range(0, Monsters).Average(_ => DropsOf<ExperienceOrbPickupItem>(board.Near(unit), unit));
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
    public static double CardsOfPicks(BuffBoard board, int picks) => board.Told(EventName.Buff_AddCard, () => PickAgain(picks));

    private static void PickAgain(int picks)
    {
        var boost = Nothing();
        for (var i = 0; i < picks; i++)
        {
            boost.OnSelect();
            EventManager.sendEvent(EventName.Game_Buff_Activate_Effect, boost);
        }
    }

    // Others, such as the cannon, get nothing.
    private static BuffTrial OnCells(int row, TowerType type) => new(Plus(static n => n[^1] / 100), (_, cannon) =>
    {
        var value = Field.Build(type, 1, 0, 2).GetBuffController().GetAttackModifierFactor() + 10 * cannon.GetBuffController().GetAttackModifierFactor();
        Clear(new Vector2(0, 2));
        return value;
    })
    { Says = "attack basic", AllTowers = [row] };

    private static double ShieldOf(BuffBoard board, UnitAttributes cannon) => UnderShield(board, cannon, () =>
        board.Over(9, static () => HeroUnit.HasShield ? BigNumber.GetRatio01(HeroUnit.ShieldBig, HeroUnit.MaxHealthBig) : 0));

    private static double UnderShield(BuffBoard board, UnitAttributes cannon, Func<double> value) => BesideBear(cannon, () =>
    {
        for (var wait = 20 / BattleRun.StepSeconds; wait > 0 && !HeroUnit.HasShield; wait--)
        {
            board.Run.Step();
        }
        return value();
    });

    // He works with the cannon's boosts.
    private static double BesideBear(UnitAttributes cannon, Func<double> value)
    {
        var bear = Field.Build(TowerType.Pill, 3, 4, 3);
        var boosts = cannon.GetBuffController().GetBuffs().FindAll(static buff => buff.CsvID != 0);
        bear.GetBuffController().RemoveBuffs(static buff => buff.CsvID != 0);
        foreach (var boost in boosts.Exists(static buff => buff is PillHeroShieldPeriodicBuff) ? boosts : [BuffManager.CsvIdToBuff(10325, [10, 10, 3])!, .. boosts])
        {
            bear.m_unit.AddBuff(BuffManager.CopyBuffStatic(boost)!);
        }
        var result = value();
        Clear(new Vector2(4, 3));
        HeroUnit.SetCurrHealth();
        return result;
    }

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
        var growth = board.Harder(board.Other.m_unit);
        growth += unit == HeroUnit ? 10 * board.Harder(unit) : 0;
        Forget(board, TowerType.Empty, 21001);
        Forget(board, TowerType.Stove, 10902);
        return growth;
    }

    // What was put into force for the rest of the battle.
    private static void Forget(BuffBoard board, TowerType type, int row)
    {
        while (GameManager.Instance.FindPoolBuff(type, row) is { } boost)
        {
            GameManager.Instance.ForceRemoveBuffFromPool(boost);
        }
        Array.ForEach(board.Units, other => other.GetBuffController().RemoveBuffs(buff => (int)buff.CsvID == row));
    }

    private static double PicksForBuilding(BuffBoard board)
    {
        var percent = board.Told(EventName.Game_Buff_Activate_Effect, static () => BuildAndClear(TowerType.Warrior));
        foreach (var type in GameData.Instance.GetUseTowers())
        {
            Forget(board, type, AttackOfTowers);
        }
        return percent;
    }

    // The effect of a skill that others change.
    private static double WithSkill(int row, float[] values, Func<double> value)
    {
        var skill = BuffManager.CsvIdToBuff(row, values)!;
        var holder = skill.TargetType == BuffTargetType.Passive ? GameManager.Instance.GetPassiveBuffController()! : HeroUnit.GetBuffController();
        holder.AddBuff(skill);
        skill.OnApply();
        var result = value();
        holder.RemoveBuff(skill, triggerStunImmunity: false);
        return result;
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

        double AttackOfOther() => board.Harder(board.Other.m_unit);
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
        Distances.Sum(distance => At(board, new Vector2(-1, 1 + distance), () => value(board.Tower.m_unit)));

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
        return board.Harder(unit) + 10 * board.Harder(HeroUnit);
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

    private static double HealthOf(UnitAttributes unit) => unit.MaxHealthBig.ToDoubleClamped();

    private static double BlowOf(UnitAttributes monster)
    {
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
            monster.GetUnit().AddDebuff(state == AbnormalState.Stun ? new StunDebuff().Begin(9, 0, 1, 0) : new MoveSpeedDebuff().Begin(0.1f, 9, 0));
        }
        return Hit(unit, monster);
    }

    private static double SpeedAfterHit(BuffBoard board, UnitAttributes unit)
    {
        var before = unit.AttackSpeed;
        Hit(unit, board.Near(unit));
        return board.Over(6, () => unit.AttackSpeed / before - 1);
    }

    // The most health in percent with which a hit sends an ordinary monster home.
    private static double HealthSentHome(BuffBoard board, UnitAttributes unit)
    {
        if (((EnemyType[])[EnemyType.Elite, EnemyType.Boss]).Any(rank => HitAtHealth(board, unit, 0.05, rank) != 100))
        {
            return double.NaN;
        }
        return new[] { 100, 21, 20, 11, 10, 6, 5 }.FirstOrDefault(percent => HitAtHealth(board, unit, percent / 100.0) > 101);
    }

    // Of ten thousand points.
    private static double HitAtHealth(BuffBoard board, UnitAttributes unit, double ratio, EnemyType rank = EnemyType.Normal)
    {
        var monster = board.Near(unit, health: 10000, rank: rank);
        // Whatever talents make of it.
        monster.GetUnit().GetBaseStats().MaxHealthBig *= 1 / monster.GetUnit().GetBuffController().GetHealthModifierFactor();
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
        GameManager.Instance.Hand.RemoveActiveItem(ActiveItemID.Pickaxe, 0);
        return unit.Attack.ToDoubleClamped();
    }
}
