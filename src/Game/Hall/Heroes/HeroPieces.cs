using MessageStruct;

namespace Game;

/// <summary>How far a hero is from his next level.</summary>
internal static class HeroPieces
{
    /// <param name="hero">With his id also when the player has nothing of him.</param>
    public static void Show(MsgHero hero, Image bar, Label text)
    {
        if (hero.level >= GlobalData.Instance.maxHeroLevel)
        {
            bar.Fill = 1;
            text.Text = LocalizedUtil.Instance.StringHelper(CommonTextKeys.HighestLevel);
            return;
        }
        var cost = CostOfNext(hero);
        bar.Fill = (float)hero.exp / cost;
        text.Text = $"{hero.exp}/{cost}";
    }

    public static int CostOfNext(MsgHero hero) => CsvConfigManager.GetHeroUpgradeCost(hero.level + 1, HeroRaise.GetRarity(hero.id));
}
