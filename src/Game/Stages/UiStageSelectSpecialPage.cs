namespace Game;

/// <summary>The stages that pay gold and experience.</summary>
public sealed class UiStageSelectSpecialPage() : StageCardPage(GameData.GoldStageID, GameData.ExpStageID);
