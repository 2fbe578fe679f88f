namespace Game;

/// <summary>The stage without an end, in which the player holds out as long as he can.</summary>
public sealed class UiStageSelectRankPage() : StageCardPage(GameData.ChallengeStageID);
