/*
 * Opens a panel with a product's price and hands the player's choice to a callback. Open returns
 * at once; the buttons later end in End, which destroys the panel and then answers, with true only
 * for "take".
 */
using Engine;
using Game;
using Tables;

namespace Desktop;

/// <summary>Asks the player, with the price that he would pay.</summary>
internal static class TrialTill
{
    /// <param name="answer">Hears whether he takes it.</param>
    public static void Open(World world, string product, Action<bool> answer)
    {
        var till = AssetPacks.Current.Find<Template>("TrialPay")!.Make(world.Find("Canvas"), active: true);
        till.Find("root/price")!.Get<Label>()!.Text = PriceOf(product);
        till.Find("root/take")!.GetOrAdd<Button>().Clicked += () => End(true);
        till.Find("root/cancel")!.GetOrAdd<Button>().Clicked += () => End(false);
        till.Find("root/close")!.GetOrAdd<Button>().Clicked += () => End(false);
        till.Find("root/close")!.GetOrAdd<EscapeKey>();

        void End(bool isTaken)
        {
            till.Destroy();
            answer(isTaken);
        }
    }

    /// <summary>
    /// The store's price list uses this too, so both show the same price. A product without a row
    /// gives the currency sign alone.
    /// </summary>
    public static string PriceOf(string product)
    {
        var row = CsvConfigManager.GetConfig<CsvShop>().Find(row => row.ChannelProductId == product);
        return LocalizedUtil.Instance.m_CurrentLanguage is LanguageType.ZH_CN or LanguageType.ZH_TW ? $"￥{row?.CNYPrice}" : $"${row?.USDPrice}";
    }
}
