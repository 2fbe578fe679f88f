namespace Game;

// What towers that make things ask their buffs.

public interface ISnookerProduce
{
    int GetNookerProduceCount();
}

public interface IStoveProduce
{
    int GetMaxExpProduceCount(int baseCount);

    void OnProduceCompleted();
}

public interface IProductionResultModifier
{
    /// <summary>Changes the list of tower ids that are made.</summary>
    /// <param name="production">Number of this production, from 1.</param>
    void GetProduction(List<int> baseResult, int production);
}

public interface IGoldSummonerActivationDurationModifier
{
    float ModifyActivationDurationPercent();
}

public interface IGoldSummonerMaxActiveCountModifier
{
    int ModifyMaxActiveCount();
}

public interface IGoldSummonerRewardModifier
{
    float ModifyRewardPercent();
}

public interface IGoldSummonerCooldownDurationModifier
{
    float ModifyCooldownDurationPercent();
}

public interface IExpSummonerKillBonusExpModifier
{
    float ModifyKillBonusExpPercent();
}
