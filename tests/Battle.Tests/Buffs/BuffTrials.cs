/*
 * Pairs each row of boosts, curses and affixes with a way to measure it and with the result to
 * expect. In a line of All the first function works out the expected change from the row's numbers
 * n, mostly through Plus, Times, Percent or From0To, and the second gets the board and a unit and
 * returns one number. The row numbers are grouped by who gets the effect, such as Tower, Hero or
 * Monsters, and Values sets the numbers for a line that needs certain ones. Longer measures are
 * methods of this class, and Distances serves both the measure and its formula.
 */
using System.Numerics;
using Game;
using static Battle.Tests.BuffBoard;
using static Battle.Tests.BuffTrial;

namespace Battle.Tests;

/// <summary>One line for the rows of a kind. New rows need a place here.</summary>
internal static partial class BuffTrials
{
    /// <summary>
    /// The same row opens the first line of All, as a boost to a tower's attack. PicksForBuilding
    /// forgets it for each tower type in use, so that the picks it caused do not add to later
    /// readings.
    /// </summary>
    private const int AttackOfTowers = 2;

    // At two borders, and just beyond them.
    private static readonly float[] Distances = [3, 3.1f, 5, 5.1f];

    /// <summary>
    /// Both functions of a line have to use the same scale. Shares are hundredths of the row's
    /// numbers, ranges and counts are taken as they are, and a state that is added up over time is
    /// strength times seconds: 20 percent for 3 seconds is 20 / 100 * 3 = 0.6. Where a measure
    /// weighs a second reading ten times, the formula has to carry the same weight, or leave that
    /// reading out if it should be zero.
    /// </summary>
    public static readonly BuffTrial[] All =
    [
        // Numbers of fighters.
        new(Harder, static (_, unit) => AttackOf(unit))
        {
            Says = "harder", Tower = [2, 10012], AllTowers = [10902, 20038, 21001], Hero = [4, 20023], HeroAndTower = [20014],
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
        new(Plus(0), static (_, unit) => AttackOf(unit)) { Hero = [104, 20024, 21010, 21016], HeroAndTower = [20037] },

        // Monsters that come from now on.
        new(Harder, static (board, unit) => HealthOf(board.Near(unit, rank: EnemyType.Elite).GetUnit())) { Says = "more health", Monsters = [101, 102] },
        new(Percent, static (board, unit) => OfBasic(board.Near(unit, rank: EnemyType.Elite).GetUnit(), HealthOf))
        {
            // OfBasic divides the elite's health by that of a counterpart with the same base
            // stats, so whatever the rank brings to the base cancels out and the effect of the row
            // is left.
            Says = "health basic", Monsters = [50015],
        },
        new(Plus(static n => -n[0] / 100), static (board, unit) => OfBasic(board.Near(unit, rank: EnemyType.Boss).GetUnit(), HealthOf))
        {
            // These rows take health away, hence the minus: with 20 a boss has 0.8 of its
            // counterpart's health, a change of -0.2.
            Says = "health basic", Monsters = [21005, 30008],
        },
        new(Percent, static (board, unit) => OfBasic(board.Near(unit).GetUnit(), PaceOf)) { Says = "speed basic", Monsters = [103, 50100] },
        new(Plus(static n => -n[0] / 100), static (board, unit) => OfBasic(board.Near(unit, isFlying: true).GetUnit(), PaceOf))
        {
            // PaceOf gives the flying monster and its counterpart a base speed of 1, since a
            // monster that stands would make the ratio 0 / 0. With 15 the ratio is 0.85 and the
            // change -0.15.
            Says = "speed basic", Monsters = [20013, 21014, 30009],
        },
        new(Plus(static n => -n[0] / 100), static (board, unit) => OfBasic(board.Near(unit).GetUnit(), BlowOf))
        {
            // BlowOf sets the same base attack for both sides of the ratio, so a row with 10
            // leaves 0.9 and the change is -0.1.
            Says = "attack basic", Monsters = [21004, 30007],
        },

        // Six of ten leave one from the start.
        new(static (n, _) => 0.6 + n[0] / 100, static (board, unit) => StardropsOfOne(board, unit)) { Values = [39.9f], Monsters = [7, 105, 30010] },
        // For each order in the hand.
        new(Percent, static (board, unit) => OfBasic(board.Near(unit).GetUnit(), HealthOf))
        {
            // An ordinary monster is compared with its counterpart, so a card with 10 makes the
            // ratio 1.1, however much health the monster starts with.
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
            // The ten cells are cut into a hundred slices, each read at its middle, at 0.05, 0.15
            // and so on, and weighted by its width of a tenth. A boost of 50 percent that begins
            // at 4 cells thus adds up to 0.5 * (10 - 4) = 3.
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
            // The six hits that come without the boost weigh 1 down to 0.5, and the added ones go
            // on from there, each a tenth weaker than the one before. With 2 more hops and 40
            // percent for the first of them, the line loses 0.4 + 0.3 = 0.7 hits more.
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
            // The state counts 1 while the monster is stunned, so the sum over time is the length
            // of the stun in seconds. The index counts from the end, so that rows with more
            // numbers in front of the length fit the same line. AfterHit looks at six seconds
            // only, so a longer stun would come out too short.
            Tower = [10011, 10050, 10074, 10156, 10223, 10313], Hero = [20007],
        },
        new(From0To(static n => n[^2] / 100 * n[^1]), static (board, unit) => AfterHit(board, unit, static debuffs => debuffs.GetMoveSpeed()))
        {
            // The last number is the length and the one before it the strength. A slow of 30
            // percent for 2 seconds adds up to 0.3 * 2 = 0.6, so a change in either of them shows
            // in the sum.
            Tower = [10070, 10165, 10189, 10215, 10272, 10291, 10302], Hero = [20011],
        },
        new(From0To(static n => Math.Floor(n[0]) * n[1] / 100), static (board, unit) => HealthLostAfterHit(board, unit)) { Tower = [10072, 10157] },
        new(From0To(static n => n[1] / 100 * n[2]), static (board, unit) => AfterHit(board, unit, static debuffs => debuffs.GetDamageModifier(null)))
        {
            // The modifier is asked for without naming an attacker, so the monster has to become
            // weaker against all and not just against the unit that hit it. Row 10252 is read both
            // ways and expects nothing when no attacker is named.
            Tower = [10082], Hero = [20051],
        },
        new(From0To(static n => 10 / n[0] * n[1]), static (board, unit) => LostByTenHits(board, unit)) { Tower = [10293] },
        new(From0To(static n => n[2] * (n[0] + n[1] * 10) / 100), static (board, unit) => AfterHit(board, unit, debuffs =>
            debuffs.GetMoveSpeed() + debuffs.GetDamageModifier(unit) * 10 + debuffs.GetDamageModifier(null) * 100)) { Tower = [10252] },
        new(From0To(static n => n[1] / 100), static (board, unit) => StateNear(board, unit, static debuffs => debuffs.GetMoveSpeed()))
        {
            // StateNear adds ten times the reading of a monster four cells away, and the formula
            // has no part for it. A slow of 20 percent should give 0.2; if it reached the far
            // monster as well, the sum would be 2.2.
            Tower = [10010, 10170],
        },
        new(From0To(static n => n[1] / 100), static (board, unit) => StateNear(board, unit, static debuffs => debuffs.GetDamageModifier(null)))
        {
            // The same two monsters as for the slowing rows, asked here for the damage they take
            // from anyone. Again the far one has to show nothing, and the first number of the row
            // has no part in the formula.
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
            // The hit grows by n[0] for each full n[1] cells of distance. With 10 and 2, 5.9 cells
            // hold two full steps, which adds 20 to a plain hit of 100, and 1.9 cells hold none.
            // The formula leaves the nearer hit out, so it holds only while n[1] is greater than
            // 1.9.
            Tower = [10063],
        },
        new(Plus(static n => 100 * (n[1] - 1)), static (board, unit) => Hit(unit, board.Near(unit, 5.1f)) + Hit(unit, board.Near(unit, 4.9f)))
        {
            // The two hits fall just outside and just inside five cells, and only one of them may
            // be multiplied. With a factor of 2 the sum goes from 100 + 100 to 200 + 100, which is
            // the 100 * (2 - 1) of the formula. If both grew, it would be 200 more.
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
            // The share of health lost is added up over a tenth of a second and divided by the
            // same tenth, which turns the sum back into a plain share: 0.5 * 0.1 / 0.1 = 0.5.
            Hero = [20030],
        },
        new(From0To(static n => n[0]), static (board, unit) => AfterFall(board, unit, 4, static monster => monster.GetDebuffController()!.GetIsStun() ? 1 : 0))
        {
            // Each second in which the monster is stunned counts 1, so the sum is the length of
            // the stun. Only four seconds are watched, and a longer stun would be cut off.
            Hero = [20031],
        },
        // One card, one level.
        new(From0To(static n => Math.Floor(7 / n[0]) * 11), static (board, unit) => board.Told(EventName.Buff_UpgradeTowerCards, () =>
        {
            // With one upgrade for every 3 wins, seven wins hold two full steps and one win is
            // left over, so 2 * 11 = 22 is expected.
            board.Win(unit, 7);
            // Played inside the action that is listened to, so that an upgrade which comes a
            // little after the last win is still counted.
            board.Run.Play(1);
        })) { Values = [3, 1, 1], Battle = [20099] },

        // The shield of a bear on his third level: a tenth of the hero's health for three seconds.
        new(static (n, _) => n[1] / 100 * n[2], static (board, unit) => ShieldOf(board, unit)) { Tower = [10325] },
        new(Plus(static n => n[0] / 10), static (board, unit) => ShieldOf(board, unit)) { Tower = [10321] },
        new(Plus(static n => 3 * n[0] / 100), static (board, unit) => ShieldOf(board, unit)) { Tower = [10322] },
        new(Plus(static n => 2 * n[0] / 10), static (board, unit) => ShieldOf(board, unit)) { Tower = [10326] },
        new(Times(static n => 1 + 2 * n[1] / 100), static (board, unit) => UnderShield(board, unit, static () =>
        {
            // Six attacks under the shield should bring two gains of n[1] percent: with 10 the
            // speed becomes 1.2 times as high. OnAttack is called directly, so no monster has to
            // stand in reach.
            for (var attack = 0; attack < 6; attack++)
            {
                HeroUnit.OnAttack(HeroUnit);
            }
            return HeroUnit.AttackSpeed;
        })) { Tower = [10320] },
        new(Plus(static n => n[0] / 100 + n[1] / 10), static (board, unit) => UnderShield(board, unit, static () => HeroUnit.CritRate + 10 * HeroUnit.CritDamage))
        {
            // Critical damage counts ten times, which turns its n[1] / 100 into n[1] / 10. With 10
            // and 20 the sum is 0.1 + 2 = 2.1, and two numbers in each other's place would give
            // 0.2 + 1 = 1.2.
            Tower = [10323],
        },
        new(From0To(static n => n[2] / 100), static (board, unit) =>
        {
            // Put up before the shield comes, and near the hero, because it is he who has to hurt
            // it when the shield breaks.
            var monster = board.Near(HeroUnit);
            return UnderShield(board, unit, () =>
            {
                // The blow is just as large as what the shield still holds, enough to use it up
                // without a rest that would go on to the hero's health.
                Hero.Get<RoleBase>()!.TakeDamage(null, new DamageStruct(HeroUnit.ShieldBig, false, UnitType.Enemy, AbnormalState.None, Vector2.Zero));
                // With zero seconds no more time is given, so the loss has to come at once with
                // the break.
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
            // One meteor comes at the start and one more after each n[0] seconds. With 10 and 200
            // they fall at 0, 10 and 20 seconds of the 21, which makes 3 * 2 = 6.
            Hero = [20025],
        },
        new(From0To(static n => Math.Floor(25 / n[0]) * n[1] * n[2] / 100), static (board, _) => board.Told(
            EventName.Game_Triggered_Fire_Orbit, () => board.Run.Play(25)))
        {
            // Unlike the meteors, nothing is expected at the start. With 10, 3 and 50, the 25
            // seconds hold two full turns, and 2 * 3 * 50 / 100 = 3.
            Hero = [20026],
        },
        new(From0To(static n => Math.Floor(17 / n[0]) * n[1] * n[2] / 10000), static (board, _) => board.Told(
            EventName.Game_Triggered_Chain_Lightning, () => board.Run.Play(17)))
        {
            // Both the second and the third number are taken as hundredths, hence the 10000. With
            // 5, 50 and 200, the 17 seconds hold three full turns and the sum is 3 * 0.5 * 2 = 3.
            Hero = [20043],
        },
        new(Times(static n => 1 + n[0] / 200), static (_, unit) => AtHalfHealth(unit, static unit => unit.AttackSpeed)) { Hero = [20057] },
        new(Plus(static n => Math.Floor(50 / n[1]) * n[0] / 100), static (_, unit) => AtHalfHealth(unit, static unit => OfBasic(unit, AttackOf)))
        {
            // AtHalfHealth takes 50 percent of the health, and each full n[1] percent lost is
            // worth n[0] percent of attack. With 2 and 10 that is 5 * 2 / 100 = 0.1; with 2 and 12
            // only four steps are full and 0.08 is left.
            Says = "attack basic health lost", Hero = [20079],
        },
        new(Times(static n => 1 + 2 * n[0] / 100), static (_, unit) => AttackOf(unit)) { Hero = [20082] },
        new(From0To(static n => (1 + Math.Floor((12 - n[0]) / n[2])) * n[1] / 100), static (board, _) => board.Told(
            EventName.Game_Role_HealthRecovery, () => board.Run.Play(12.1)))
        {
            // The first recovery comes after n[0] seconds and the others every n[2] seconds after
            // it. With 3, 5 and 4 they fall at 3, 7 and 11 seconds, so 3 * 5 / 100 = 0.15. The
            // battle is played a tenth longer than 12 seconds, so that one due exactly at the end
            // is not missed.
            Hero = [40000],
        },
        new(Plus(1), Sum<SoulStateTriggerBuff>(static _ => 1)) { Hero = [20083] },
        new(From0To(Hand.AnyTower), static (board, _) => board.Told(
            EventName.Buff_AddCard, static () => EventManager.sendEvent(EventName.Game_Role_Resurrection))) { Hero = [20055] },
        new(From0To(1), static (_, _) =>
        {
            // Only the event is sent and no health is lost. The potion is then counted on the
            // field and switched off by the same call, so that it cannot turn up in a later count.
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
            // Each round picks one boost of its own 3, 4 or 6 times, and the attack is read after
            // each. Earlier gains stay, so the readings hold 1, 3 and then 6 gains, the last no
            // more than n[2] allows. With n[1] = 2 and n[2] = 5 the sum is 0.02 * (1 + 3 + 5) =
            // 0.18.
            PickAgain(picks);
            return board.Harder(unit);
        })) { Hero = [20056] },
        new(From0To(2), static (board, _) => board.Told(
            EventName.Game_OnSpecialBuffSelectedEnd, static () => EventManager.sendEvent(EventName.Game_OnSpecialBuffSelected)))
        {
            // The event that is sent opens the selection, and the one listened for ends it, so the
            // boost itself has to lead from one to the other. TakeUnseen sends the second event by
            // hand instead.
            Values = [0, 100, 0], Battle = [20058],
        },
        new(Times(static n => 1 + n[1] / 100), static (board, unit) => GrowthAfterUnseenPicks(board, unit)) { Battle = [20064] },
        new(From0To(Hand.AnyTower), static (board, _) => board.Told(EventName.Buff_AddCard, static () =>
        {
            // One pick brings a single boost and the other two at once. The formula has room for
            // one tower card, so only one of the two may be rewarded.
            TakeUnseen(1);
            TakeUnseen(2);
        })) { Battle = [20065] },
        new(From0To(3), static (_, _) => OwnOffers().Distinct().Count()) { Battle = [20076] },

        // At the third, sixth and ninth pick, not only at the second.
        new(Plus(2), static (board, _) => WithSkill(20048, [2, 1, 1], () => board.Times(EventName.Buff_AddCard, static () => PickAgain(12))))
        {
            // Row 20048 has to be in force for this boost to change it, so WithSkill lends it for
            // the length of the reading. Alone it gives one card however often the pick is
            // repeated; with the hero's boost it should give three, which is two more.
            Hero = [20049],
        },

        // The number of a card tells which one it is.
        new(From0To(4 * Hand.AnyTower), static (board, _) => WithSkill(20086, [1, 0, 1], () => CardsAfterWaves(board, 4))) { Values = [100], Hero = [20052] },
        new(From0To(static n => 4 * n[1] * Hand.AnyTower), static (board, _) => WithSkill(20086, [1, 0, 1], () => CardsAfterWaves(board, 4)))
        {
            // The lent row 20086 is to bring nothing by itself with these numbers, as From0To
            // asks. With the boost, each of the four waves should bring n[1] = 2 tower cards,
            // eight in all.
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
            // Here the events are counted, whatever they carry. With a potion every 3 waves, eight
            // waves hold two full turns and the last two waves bring none.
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
        new(
            From0To(static _ => GameData.Instance.GetUseTowers().Sum(static type => (int)type + 1)),
            static (board, _) => board.Told(EventName.Buff_AddTower, static () => StartWaves(3))) { Hero = [20067] },

        // What is built, grows and goes.
        new(From0To(1), static (board, _) => Math.Sign(NewLuckyCells(() =>
        {
            // Math.Sign around the count makes 1 of any number of new cells, because the trial
            // asks only whether some appear and not how many.
            Field.Build(TowerType.Obstacles, 1, 0, 6);
            // Sent as a clearing by an active item, which is another event than the one Clear
            // sends, and so at the middle of the cell by hand.
            EventManager.sendEvent(EventName.Tower_Clear_ByActiveItem, new Vector2(0.5f, 6.5f));
            // NewLuckyCells counts again as soon as this action returns, so the cells need this
            // second to appear.
            board.Run.Play(1);
        }))) { Battle = [20063] },
        new(From0To(Hand.AnyTower), static (board, _) => board.Told(EventName.Buff_AddCard, static () => BuildAndClear(TowerType.Arrow)))
        {
            // Building and clearing both happen while the board listens, so the trial holds for a
            // card that comes at either moment, but only for one card.
            Battle = [10013, 10171, 10191],
        },
        new(From0To(Hand.AnyCard), static (board, _) => board.Told(EventName.Buff_AddCard, static () => BuildAndClear(TowerType.Arrow))) { Hero = [20053] },
        new(Plus(static n => n[1] - 1), static (_, _) => BuildAndClear(TowerType.Arrow, static tower => tower.m_towerLevel)
            + BuildAndClear(TowerType.Arrow, static tower => tower.m_towerLevel, level: 4)) { Hero = [20033] },
        new(From0To(21), static (board, _) => board.Told(EventName.Buff_AddTower, () => GrowAndShrink(board))) { AllTowers = [20034] },
        new(From0To((int)ActiveItemID.Pickaxe * 2), static (board, _) => CardsOfCleared(board, TowerType.Obstacles, TowerType.ObstaclesStone, TowerType.Arrow))
        {
            // Three towers go but only two cards are expected: the two kinds of obstacles count
            // and the arrow tower does not. A card for it as well would make the sum too large.
            Hero = [21009],
        },
        new(From0To(Hand.AnyTower * 2), static (board, _) => CardsOfCleared(board, TowerType.Obstacles, TowerType.ObstaclesStone, TowerType.Arrow))
        {
            Hero = [20075],
        },
        // From level 2 to 3.
        new(Plus(static n => -2 * n[0]), static (board, unit) =>
        {
            // The steps have to be told before Cooldown reads the result. On its base of 100, a
            // row with 3 should leave 100 - 2 * 3 = 94.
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
            // The warriors are built one after another, each cleared before the next, so what
            // grows is the number built and not the number that stands. With 1 percent for each
            // and a limit of 10, twelve of them give 11 * 10 * 1 / 100 = 1.1, the other tower
            // counting 1 and the hero 10.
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
            // The 2 in the formula is a growth of 0.02 for the other tower, taken a hundred times.
            // The count on the left is read before the production is completed on the right.
            // ToList fixes the boosts first, so the loop does not fail if completing one changes
            // the controller's list.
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
            // NearHero reads the tower at all four distances and adds the readings up. With a
            // reach of 3 only the first is within it, with 5 the first three are, so a row with 10
            // percent gives 0.1 or 0.3. The border itself belongs to the reach, and 3.1 and 5.1
            // show that it goes no further.
            Hero = [20035],
        },
        new(Plus(static n => n[1] / 100 * Distances.Count(distance => distance <= n[0])), static (board, _) => NearHero(board, static unit => unit.CritRate))
        {
            // Critical chance is read as a plain number and not as growth, so the gain adds up
            // directly: 5 percent at three of the four distances makes 0.15.
            Hero = [20096],
        },
        new(Plus(static n => n[1] / 100 * Distances.Count(distance => distance <= n[0])), static (board, _) => NearHero(board, static unit => unit.CritDamage))
        {
            Hero = [20097],
        },
        new(Plus(static n => n[1] / 100 * Distances.Count(distance => distance <= n[0])), static (board, _) => NearHero(board, board.Faster))
        {
            // Growth in speed is read through the board. If the effect stayed with the tower once
            // the hero had left, the readings beyond the border would count too and the sum would
            // be too large.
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
            // Over the three group sizes the tower should gain n[1] twice and the hero n[2] once,
            // and he counts ten times. With 5 and 3 that is (2 * 5 + 10 * 3) / 100 = 0.4. The hero
            // is moved to (-1, -1) for all three readings.
            Tower = [10172],
        },
        new(Plus(static n => 21 * n[1] / 100), static (board, _) => Around(board, board.Harder)
            + 10 * At(board, new Vector2(3, 1), () => board.Harder(HeroUnit))
            + 100 * At(board, new Vector2(3.1f, 1), () => board.Harder(HeroUnit))) { Tower = [10141] },
        new(Plus(static n => (4 * n[0] + 20 * n[2]) / 100), static (_, unit) => AmongCarousels(unit)) { Tower = [10304] },

        // The other tower counts 1.
        new(Plus(static n => (2 * n[0] + 10 * n[1]) / 100), static (board, _) => InGroups(() => board.Harder(board.Other.m_unit) + 10 * board.Harder(HeroUnit)))
        {
            // The tower that is read is not part of the group: it should gain n[0] at two of the
            // three sizes, and the hero n[1] at one of them, with ten times the weight. With 4 and
            // 6 the sum is (8 + 60) / 100 = 0.68.
            Tower = [10175],
        },

        // What makes a tower's gifts to others greater: its third level, or a group of two but not of three.
        new(Plus(static n => 2 * n[0]), Sum<IExtraAttributePercent>(static buff => buff.ExtraModifier(1))) { Tower = [10176, 10195, 10265] },
        new(From0To(static n => 2 * n[2]), static (_, unit) => ExtraInGroups(unit)) { Tower = [10177] },
        new(From0To(static n => 2 * n[1]), static (_, unit) => ExtraInGroups(unit)) { Tower = [10178] },
    ];

    /// <summary>
    /// Rows that tests of their own try: one wants more waves, the highest level of towers stays for the battle, and one is for towers of a
    /// size that no talent is about.
    /// </summary>
    public static readonly int[] Elsewhere = [20093, 20094, 30512];
}
