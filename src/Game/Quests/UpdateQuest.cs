using MessageStruct;

namespace Game;

/// <summary>News of single quests.</summary>
public sealed record UpdateQuest(List<MsgQuest>? updateQuest, List<MsgQuest>? delQuest);
