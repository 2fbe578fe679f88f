using MessageStruct;

namespace Game;

/// <summary>How far the player is with one quest.</summary>
public sealed class QuestData(int questId, int stat, int step)
{
    public QuestData(MsgQuest quest) : this(quest.id, quest.stat, quest.step)
    {
    }

    public int QuestId { get; private set; } = questId;

    /// <summary>Towards what the present step asks for.</summary>
    public int Stat { get; private set; } = stat;

    /// <summary>As many as the quest has, once all are claimed.</summary>
    public int Step { get; private set; } = step;

    public void Update(int id, int stat, int step) => (QuestId, Stat, Step) = (id, stat, step);

    public override string ToString() => $"Quest ID: {QuestId}, Progress: {Stat}, Status: {Step}";
}
