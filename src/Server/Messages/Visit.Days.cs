using MessageStruct;
using Tables;

namespace Server;

// What time brings, and what the player's deeds lead to.
internal sealed partial class Visit
{
    private bool _questsChanged;

    /// <summary>How many stages of the way the player has behind him. The last one counts with its last wave.</summary>
    public int StagesWon
    {
        get
        {
            var reached = Player.Campaign.Reached;
            return !StageIds.IsJourney(reached.stage) ? 0 : reached.wave == Tables.WavesOf(reached.stage) ? reached.stage : reached.stage - 1;
        }
    }

    /// <summary>Enters what has come since the last time: stamina, and with a new day its gifts and letters.</summary>
    public void Arrive()
    {
        Recovery.Update();
        if (Player.Deeds.Today(QuestCondition.Visit, Calendar) == 0)
        {
            Did(QuestCondition.Visit);
            AttendanceMessages.OpenDay(this);
            DeliverLetters();
            RankPrizes.Deliver(this);
        }
    }

    /// <summary>Counts a deed for quests and rankings.</summary>
    public void Did(QuestCondition what, long count = 1)
    {
        if (count <= 0)
        {
            return;
        }
        Player.Deeds.Add(what, count, Calendar);
        _questsChanged = true;
        if (what is QuestCondition.TowerRaised or QuestCondition.HeroRaised)
        {
            Player.Deeds.Add(QuestCondition.AnybodyRaised, count, Calendar);
        }
        else if (what == QuestCondition.Victory)
        {
            DeliverLetters();
        }
    }

    /// <summary>Keeps the best that the player has done.</summary>
    public void Reached(QuestCondition what, long best) => Did(what, best - Player.Deeds.Ever(what));

    /// <summary>Quests also ask how far the player has come, which no rule has to tell.</summary>
    private bool HasComeFurther() =>
        Player.Towers.HasNewLevel
        || Player.Heroes.HasNewLevel
        || Player.Loadouts.HasChanged
        || (Player.Purse.ChangeOf(ItemIds.Experience) is { } experience && LevelAt(experience.old1!.Value) < LevelAt(experience.new1!.Value));

    private void DeliverLetters() => LetterMessages.Deliver(this, days: (int)Player.Deeds.Ever(QuestCondition.Visit), StagesWon);

    private void Settle()
    {
        Did(QuestCondition.StaminaUsed, Player.Purse.Paid.GetValueOrDefault(ItemIds.Stamina));
        Did(QuestCondition.DiamondsSpent, Player.Purse.Paid.GetValueOrDefault(ItemIds.Diamond));
        Did(QuestCondition.RedDiamondsSpent, Player.Purse.Paid.GetValueOrDefault(ItemIds.RedDiamond));
        // What was spent begins to come back.
        Recovery.Update();
        Calendar.Note(Sql);
        if (_questsChanged || HasComeFurther())
        {
            Push(new S_To_C_2004());
        }
        if (_offer is { } offer)
        {
            Push(new S_To_C_2005 { growth_pop = [offer.Pack] });
        }
    }
}
