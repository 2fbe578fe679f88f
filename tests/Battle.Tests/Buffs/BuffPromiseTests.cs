/*
 * Puts every boost on a battle board, measures its effect and takes it off again, for a beginner
 * and for an advanced player. Measure walks through all uses on one board, Try does the three
 * measurements for each, and BuffResult judges them against the text. As the board and the game's
 * singletons are shared by all boosts of a run, what one leaves behind would spoil the numbers of
 * the next. A second test keeps the list of trials complete.
 */
using System.Text.RegularExpressions;
using Desktop.Bots;
using Game;
using MessageStruct;

namespace Battle.Tests;

/// <summary>Every boost does what its text says, whoever plays, and leaves nothing behind.</summary>
public sealed partial class BuffPromiseTests
{
    private const int FirstOrder = 50000;
    private const int Staff = 2303;

    private static readonly TowerType[] s_towers = [TowerType.Cannon, TowerType.Arrow, TowerType.Crystal, TowerType.RocketLauncher, TowerType.Cake];

    /// <summary>The file that shall tell what was measured. <c>tools/boosts</c> names it.</summary>
    private static readonly string? s_page = Environment.GetEnvironmentVariable("MEADOWGUARD_BOOSTS");

    /// <summary>
    /// Finds the trial and the receiver by row. A row listed twice makes ToDictionary throw, and
    /// then no test of this class runs.
    /// </summary>
    private static readonly Dictionary<int, (BuffTrial Trial, BuffTargetType Target)> s_trials = BuffTrials.All
        .SelectMany(static trial => trial.Rows.Select(row => (row.Id, trial, row.Target))).ToDictionary(static row => row.Id, static row => (row.trial, row.Target));

    /// <summary>
    /// Affixes are found by their type, not by their row, so many rows can share one trial.
    /// </summary>
    private static readonly Dictionary<int, BuffTrial> s_affixes = BuffTrials.All
        .SelectMany(static trial => trial.Affixes.Select(type => (type, trial))).ToDictionary(static row => row.type, static row => row.trial);

    /// <summary>With what people own when they come to the first stage, and to the last.</summary>
    [Fact]
    public void Each_boost_does_what_its_text_says_for_beginners_and_advanced_players_and_nothing_when_it_is_gone()
    {
        var beginner = Measure(stage: 1);
        var advanced = Measure(stage: 60);
        // Written before the assertion, so that the page also comes out when a boost breaks its
        // word.
        if (s_page != null)
        {
            File.WriteAllText(s_page, BuffPage.Write(beginner, advanced));
        }
        string[] wrong = [.. beginner.Concat(advanced).Select(static result => result.Fault).OfType<string>()];
        Assert.True(wrong.Length == 0, string.Join("\n", wrong));
    }

    [Fact]
    public void No_row_is_left_out()
    {
        // Making a board loads the tables that are read below.
        _ = new BuffBoard();
        int[] tried = [.. BuffTrials.All.SelectMany(static trial => trial.Rows).Select(static row => row.Id), .. BuffTrials.Elsewhere];
        // A row may stand in one trial or in Elsewhere, but not in both and not twice.
        Assert.Equal(tried.Length, tried.Distinct().Count());
        var untried = CsvConfigManager.GetConfig<CsvBuff>().Select(static row => row.ID).Except(tried);
        Assert.True(!untried.Any(), $"Nobody tries the rows {string.Join(", ", untried)}. {nameof(BuffTrials)} wants them in a line of their kind.");
    }

    /// <summary>
    /// Results keep the order of BuffUse.All for both stages, which the page needs to pair them.
    /// </summary>
    private static List<BuffResult> Measure(int stage)
    {
        BuffBoard board = new(() => PlayerAt(stage));
        board.LoadTexts();
        List<BuffResult> results = [];
        foreach (var use in BuffUse.All())
        {
            if (use.IsAffix)
            {
                // An affix of a type without a trial throws here. A row without one is passed over
                // below, and No_row_is_left_out has to catch it.
                results.Add(Try(board, use, s_affixes[CsvConfigManager.GetConfig<CsvBaseValueTemplate>(use.Row)!.Type], use.Make().TargetType));
            }
            else if (s_trials.TryGetValue(use.Row, out var row))
            {
                results.Add(Try(board, use, row.Trial, row.Target));
            }
        }
        return results;
    }

    // Five towers of all sizes that attack, as strong as those he would bring. The beginner has an axe, the other one a staff.
    private static CustomUser PlayerAt(int stage)
    {
        var account = StageAccount.At(stage, seed: 0);
        var level = account.tower!.Max(static tower => tower.level);
        // All five towers get the highest level found in the account, in the places 1 to 5.
        // Dividing tid by 1000 in whole numbers gives the kind of a piece: 2303 gives 2.
        return account with
        {
            user_id = Field.Account().user_id,
            tower = [.. s_towers.Select((type, place) => new Tower { tid = ItemIds.OfTower(type), level = level, pos = place + 1 })],
            equip = [.. account.equip!.Select(piece => stage > 1 && piece.tid / 1000 == (int)ItemType.PrimaryWeapon ? piece with { tid = Staff } : piece)],
        };
    }

    /// <summary>
    /// Measures before, with and after the boost, always the same unit. The order matters: who
    /// holds it must be read before TakeOff, and the last number shows whether anything stayed.
    /// </summary>
    private static BuffResult Try(BuffBoard board, BuffUse use, BuffTrial trial, BuffTargetType target)
    {
        var buff = use.Make(trial.Values ?? Surely(use));
        // Those for one kind of tower are tried with another.
        buff.SetTowerType(board.Tower.m_towerType);
        var measured = target is BuffTargetType.Tower or BuffTargetType.AllTower ? board.Tower.m_unit : BuffBoard.HeroUnit;
        // Taken before the boost comes, so that Is can tell new ones from those of the same row
        // that were there already.
        var others = board.Units.SelectMany(static unit => unit.GetBuffController().GetBuffs()).ToHashSet();
        var before = trial.Measure(board, measured);
        PutOn(board, use, buff);
        // One digit for each unit in the order of the board: the measured tower, the other tower,
        // the hero. "110" means that both towers hold it and the hero does not. Boosts for
        // monsters, cards or the battle must give "000".
        var holders = string.Concat(board.Units.Select(unit => unit.GetBuffController().GetBuffs().Exists(Is) ? 1 : 0));
        var changed = trial.Measure(board, measured);
        TakeOff();
        var after = trial.Measure(board, measured);
        return new BuffResult(use, trial, use.TextOf(buff), before, changed, after, holders == target switch
        {
            BuffTargetType.Tower => "100",
            BuffTargetType.AllTower => "110",
            BuffTargetType.Role => "001",
            BuffTargetType.RoleAndTower => "111",
            _ => "000",
        });

        // The game may hold another object than the one made here, as with cards, which are
        // granted by row number. So a new one of the same row counts too, but for affixes only the
        // object itself.
        bool Is(BuffBase other) => other == buff || (!use.IsAffix && (int)other.CsvID == use.Row && !others.Contains(other));

        // Goes through all places where PutOn can have left the boost, whichever way it took.
        void TakeOff()
        {
            RoleManager.Instance.m_heroBuffList.Remove(buff);
            AbilityManager.Instance.GetAbilityBuffs().Remove(buff);
            EventManager.sendEvent(EventName.Game_Buff_Remove_All_Enemy, buff);
            foreach (var unit in board.Units)
            {
                unit.GetBuffController().RemoveBuffs(Is);
            }
            GameManager.Instance.GetPassiveBuffController()!.RemoveBuffs(Is);
            BuffCardManager.Instance.RemoveRandomCards(1);
        }
    }

    // Chances are taken as certain.
    private static float[]? Surely(BuffUse use)
    {
        if (use.IsAffix)
        {
            return use.Values;
        }
        var row = CsvConfigManager.GetConfig<CsvBuff>(use.Row)!;
        // A copy, so that the values of the row stay as they are for later uses.
        float[] values = [.. use.Values ?? row.GetValues()];
        foreach (Match place in ChancePlace().Matches(row.Explain_L))
        {
            // The digit in the braces is the index of the value: "{1}% chance" sets values[1] to
            // 100.
            values[place.Groups[1].Value[0] - '0'] = 100;
        }
        return values;
    }

    // In the way in which the game does.
    private static void PutOn(BuffBoard board, BuffUse use, BuffBase buff)
    {
        if (use.IsAffix)
        {
            buff.SetSourceGroup(ModifierSourceGroup.OutGameProgression);
            // Each unit decides by itself whether the affix is for it.
            foreach (var unit in board.Units.Where(unit => unit.GetBuffController().ShouldProcessGameSelectBuff(buff)))
            {
                unit.AddBuff(buff);
            }
        }
        else if (buff is ICardBuff)
        {
            EventManager.sendEvent(EventName.Game_Debuff_Card_Granted, use.Row);
        }
        else if (use.IsFromBattle || buff.TargetType == BuffTargetType.Passive)
        {
            // Orders stand for themselves.
            if (use.Row < FirstOrder)
            {
                buff.SetSourceGroup(ModifierSourceGroup.InGameSelection);
            }
            // Boosts on monsters go out by event alone, without OnSelect and without a unit to put
            // them on.
            if (buff.TargetType == BuffTargetType.Enemy)
            {
                EventManager.sendEvent(EventName.Game_Buff_Add_All_Enemy, buff);
                return;
            }
            buff.OnSelect();
            BuffKindTests.PutOn(buff);
        }
        else
        {
            // Those that come later get it from there, and other skills of the hero look for it.
            (buff.TargetType == BuffTargetType.Enemy || use.IsTalent ? AbilityManager.Instance.GetAbilityBuffs() : RoleManager.Instance.m_heroBuffList).Add(buff);
            // For monsters the list above is enough. All others must also be put into force now,
            // and the group has to be set before that.
            if (buff.TargetType != BuffTargetType.Enemy)
            {
                buff.SetSourceGroup(ModifierSourceGroup.OutGameProgression);
                BuffKindTests.PutOn(buff);
            }
        }
    }

    /// <summary>
    /// Takes a single digit, so it finds the places 0 to 9, and only where "% chance" follows
    /// directly.
    /// </summary>
    [GeneratedRegex(@"\{(\d)\}% chance")]
    private static partial Regex ChancePlace();
}
