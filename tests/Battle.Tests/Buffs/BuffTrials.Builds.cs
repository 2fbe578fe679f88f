/*
 * Brings the battle into a wanted state by sending events and by building and clearing towers, and
 * gives back one number for the lines of All to compare with a formula. Methods that build towers,
 * lend boosts or move the hero take their reading first and undo the change before they return, so
 * that the next reading is not changed by it. Where readings are added up, weights of 10 or powers
 * of two keep them apart, so that a gain in the wrong place changes the sum.
 */
using System.Numerics;
using Game;
using static Battle.Tests.BuffBoard;
using static Battle.Tests.BuffTrial;

namespace Battle.Tests;

// How to measure what comes of picks, waves, cards and towers that stand side by side.
internal static partial class BuffTrials
{
    /// <summary>How much of something a monster leaves when it goes.</summary>
    public static double DropsOf<T>(MonsterBase monster, UnitAttributes winner) where T : PickupItemBase
    {
        Kill(monster, winner);
        return TakeDrops<T>();
    }

    private static double StardropsOfOne(BuffBoard board, UnitAttributes unit)
    {
        const int Monsters = 100;
        // The fixed seed makes the random drops come out alike in every run. The mean of a hundred
        // kills stands for the chance of one: for a row with 39.9 the table expects 0.6 + 39.9 /
        // 100 = 0.999.
        Chance.Seed(1);
        return Enumerable.Range(0, Monsters).Average(_ => DropsOf<ExperienceOrbPickupItem>(board.Near(unit), unit));
    }

    private static double TakeDrops<T>() where T : PickupItemBase
    {
        // ToArray settles the matches before they are switched off. A lazy query would look at
        // IsActive again afterwards and find none to count.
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
    private static BuffTrial OnCells(int row, TowerType type) => new(Plus(static n => n[^1] / 100), (board, cannon) =>
    {
        // The tower on the cell should gain n[^1] / 100 and the cannon nothing. The cannon counts
        // ten times, so a gain of 0.05 for both would give 0.55 and miss the expected 0.05.
        var value = Field.Build(type, 1, 0, 2).GetBuffController().GetAttackModifierFactor() + 10 * board.Harder(cannon);
        Clear(new Vector2(0, 2));
        return value;
    })
    { Says = "attack basic", AllTowers = [row] };

    /// <summary>
    /// Adds up the shield's share of full health over nine seconds, so its strength and its length
    /// both count: a tenth for three seconds makes 0.1 * 3 = 0.3.
    /// </summary>
    private static double ShieldOf(BuffBoard board, UnitAttributes cannon) => UnderShield(board, cannon, () =>
        board.Over(9, static () => HeroUnit.HasShield ? BigNumber.GetRatio01(HeroUnit.ShieldBig, HeroUnit.MaxHealthBig) : 0));

    private static double UnderShield(BuffBoard board, UnitAttributes cannon, Func<double> value) => BesideBear(cannon, () =>
    {
        // Steps through up to 20 seconds of battle and stops as soon as the hero has a shield, so
        // the reading begins with a fresh one. If none comes, the value is taken all the same.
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
        // Without a periodic shield there would be nothing to measure, so one is put in front
        // unless the cannon's boosts bring their own.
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
                // The second and third turn build at heights 2 and 4. The events below clear the
                // same two by the middle of their cells, at 2.5 and 4.5.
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
        // Three curses are there to lose. Those that are left go after the count has ended, so
        // they are not taken for lost ones.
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

    /// <summary>
    /// With one parameter and no result, this form can be handed to Array.ForEach by name, as
    /// CardsOfCleared does.
    /// </summary>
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
        // The second step is a fall, from 4 to 3. For row 20061 the table allows a single gain for
        // the two events, so only one of them may count.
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
        // With 5 percent for all this makes 0.05 + 10 * 0.05 = 0.55, the 11 * n[0] / 100 of the
        // table.
        growth += unit == HeroUnit ? 10 * board.Harder(unit) : 0;
        Forget(board, TowerType.Empty, 21001);
        Forget(board, TowerType.Stove, 10902);
        return growth;
    }

    // What was put into force for the rest of the battle.
    private static void Forget(BuffBoard board, TowerType type, int row)
    {
        // The pool is asked again until it finds no such boost, since it may hold several. The
        // loop ends only because each one found is also taken out.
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
        // One warrior goes but another still stands, so both new kinds remain: with 5 percent for
        // each kind the first reading is 0.1. In the second both kinds are gone, and a gain that
        // stayed would count ten times.
        Clear(places[0]);
        var result = AttackOfOther();
        Clear(places[1]);
        Clear(places[2]);
        return result + 10 * AttackOfOther();

        double AttackOfOther() => board.Harder(board.Other.m_unit);
    }

    /// <summary>
    /// The event takes the middle of a cell where Field.Build takes its corner, so (4, 4) becomes
    /// (4.5, 4.5).
    /// </summary>
    private static void Clear(Vector2 place) => EventManager.sendEvent(EventName.Tower_Clear, place + new Vector2(0.5f));

    private static double Around(BuffBoard board, Func<UnitAttributes, double> value)
    {
        Vector2[] places = [new(-2, 2), new(-2, 4), new(4, 4)];
        TowerBase[] towers = [.. places.Select(static place => Field.Build(TowerType.Arrow, 1, place.X, place.Y)), board.Other];
        // Weights of 1, 2, 4 and 8 give each set of towers a sum of its own: a gain for all but
        // the third makes 1 + 2 + 8 = 11 times the gain, one for all four 15 times.
        var sum = towers.Select((tower, i) => value(tower.m_unit) * (1 << i)).Sum();
        Array.ForEach(places, Clear);
        return sum;
    }

    private static double At(BuffBoard board, Vector2 place, Func<double> value)
    {
        var before = Hero.WorldPosition;
        Hero.WorldPosition = place;
        // Effects that depend on the hero's place get a tenth of a second to follow him, here and
        // again on his way back.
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
            // Read again after each new carousel, so one that counts from the first turn on enters
            // three times. The table's 4 * n[0] fits 1 + 1 + 2, where the first and the last place
            // count and the middle one does not.
            sum += unit.CritRate + 10 * unit.CritDamage;
        }
        Array.ForEach(places, Clear);
        return sum;
    }

    /// <summary>
    /// Row 21010 is among those that the table expects to leave the hero's attack as it is, so it
    /// serves as a blank to offer or pick.
    /// </summary>
    private static BuffBase Nothing() => BuffManager.CsvIdToBuff(21010)!;
}
