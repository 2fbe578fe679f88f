using MessageStruct;

namespace Game;

/// <summary>One row of a ranking.</summary>
public readonly record struct UiRankViewData(RankType rankType, RankInfo rankInfo);
