/*
 * Keeps the catalogue of offers sold for cash, fetches their prices and starts purchases. Init
 * reads the catalogue from CsvShop, starts the bridge, sends waiting receipts and asks for prices;
 * until it has succeeded once, Purchase and restores are turned away. A store result passes
 * through OnBridgePurchaseResult, which queues a successful one for the server. A restore that is
 * asked for during a price query waits until FetchPrices has ended.
 */
using System.Globalization;

namespace Game;

/// <summary>
/// Sells for money through the store of this edition. What was paid is reported to the game server until it has handed over the goods;
/// only then the store hears that the purchase is over. So nothing that was paid gets lost, and nothing comes twice.
/// </summary>
public sealed partial class IapProductManager
{
    private const string NotReadyKey = "6c2e4cd2-24d0-4941-85a6-10ff0d977f90";
    private const string NotOnSaleKey = "aa357fcf-3bac-4ffb-83a9-f66705bff733";
    private const string PendingKey = "7b0e9d52-8f3a-4c61-a2d4-1e5f6c7b8a90";
    private const float ToastSeconds = 1.5f;

    private readonly Dictionary<int, string> m_shopIdToChannelId = [];
    /// <summary>
    /// One product of the store can stand for several offers, hence a list; a purchase is traced
    /// back through it.
    /// </summary>
    private readonly Dictionary<string, List<int>> m_channelIdToShopIds = [];
    private bool m_initialized;
    /// <summary>
    /// Keeps Init and a change of language from starting a second query, and holds back restores.
    /// </summary>
    private bool m_priceQueryInFlight;

    /// <summary>The language has changed since the store was asked.</summary>
    private bool m_pricesAreOld;

    /// <summary>
    /// The player of the last Init, compared at the next one to see whether somebody else has
    /// logged in.
    /// </summary>
    private int m_accountId;

    private IapProductManager()
    {
        EventManager.addEvent<LanguageType>(EventName.Language_Switching, _ => RefreshPrices());
        // Logout drops only the wishes for a restore. Receipts stay, since the same player may
        // come back; Init decides about them.
        EventManager.addEvent(EventName.System_Logout, () => m_restoreIsWatched = m_restoreRequested = false);
    }

    public static IapProductManager Instance => GameService<IapProductManager>.Get(static () => new IapProductManager());

    /// <summary>
    /// Falls back to myUid as long as no user with an ID above 0 is there.
    /// </summary>
    private static int CurrentAccountId => UserManager.Current is { UserId: > 0 } user ? user.UserId : GlobalData.Instance.myUid;

    /// <summary>After every login: another player may be there, and what is still to be reported can go.</summary>
    public void Init()
    {
        // Has to be asked before m_accountId is overwritten. Player 7 returning keeps his queue;
        // player 8 after him starts with an empty one.
        if (m_initialized && CurrentAccountId != m_accountId)
        {
            ForgetReceipts();
        }
        m_accountId = CurrentAccountId;
        RefreshProductCatalogFromCsv();
        // Without products m_initialized is left as it was, so after a first Init purchases are
        // still refused.
        if (m_shopIdToChannelId.Count == 0)
        {
            ZyLog.Log(LogModule.Sys, "[IAP] CsvShop 未配置任何 ChannelProductId，跳过 IAP 初始化。");
            return;
        }
        IapBridge.Instance.Init(m_channelIdToShopIds.Keys);
        m_initialized = true;
        ZyLog.Log(LogModule.Sys, $"[IAP] Init dispatched to bridge, productCount={m_channelIdToShopIds.Count}");
        // Whatever was on its way over an earlier connection goes once more.
        m_activeReceipt = null;
        ProcessNextReceipt();
        if (!m_priceQueryInFlight)
        {
            FetchPrices();
        }
    }

    /// <summary>
    /// Builds both directions at once from the cash rows that have a product: rows 5 and 9 with
    /// product "p" give 5 to p, 9 to p, and p to [5, 9].
    /// </summary>
    public void RefreshProductCatalogFromCsv()
    {
        m_shopIdToChannelId.Clear();
        m_channelIdToShopIds.Clear();
        foreach (var row in CsvConfigManager.GetConfig<CsvShop>())
        {
            if (row.CurrType != (int)ShopCurrency.Money || string.IsNullOrEmpty(row.ChannelProductId))
            {
                continue;
            }
            // The first row with an ID wins; a second one is left out of both tables.
            if (!m_shopIdToChannelId.TryAdd(row.ID, row.ChannelProductId))
            {
                ZyLog.LogWarning(LogModule.Sys, $"[IAP] Duplicate shopId in CsvShop: {row.ID}");
                continue;
            }
            if (!m_channelIdToShopIds.TryGetValue(row.ChannelProductId, out var shopIds))
            {
                m_channelIdToShopIds.Add(row.ChannelProductId, shopIds = []);
            }
            shopIds.Add(row.ID);
        }
        ZyLog.Log(LogModule.Sys, $"[IAP] 收集到渠道商品 {m_channelIdToShopIds.Count} 条，覆盖 shopId {m_shopIdToChannelId.Count} 个。");
    }

    public void FetchPrices()
    {
        // Set ahead of the query, so that a callback that comes at once can clear it.
        m_priceQueryInFlight = true;
        try
        {
            IapBridge.Instance.QueryPrices(m_channelIdToShopIds.Keys, prices =>
            {
                m_priceQueryInFlight = false;
                ZyLog.Log(LogModule.Sys, $"[IAP] prices fetched count={prices.Count}");
                EventManager.sendEvent(EventName.Shop_IapPricesFetched);
                // The language changed during the query, so these prices are asked for once more.
                // The flag above is cleared already, otherwise RefreshPrices would only mark them
                // old again.
                if (m_pricesAreOld)
                {
                    RefreshPrices();
                }
                // If a new query has just started, the restore parks itself again and waits for
                // that one.
                RestoreIfRequested();
            });
        }
        catch (Exception error)
        {
            // Cleared here as well, since a query that throws may never call back, and the flag
            // would block later ones.
            m_priceQueryInFlight = false;
            ZyLog.LogWarning(LogModule.Sys, "[IAP] price query failed: " + error.Message);
            RestoreIfRequested();
        }
    }

    /// <summary>The price as the store writes it. Null when it did not tell, and the edition has no other.</summary>
    public string? GetLocalizedPrice(int shopId)
    {
        // Test payment goes straight to the table price. Otherwise the store's own text comes
        // first, and the table price replaces it only if the edition allows that.
        if (CsvConfigManager.GetConfig<CsvShop>(shopId) is not { } row)
        {
            return null;
        }
        if (!ClientEnv.GetTestPay())
        {
            if (m_initialized && m_shopIdToChannelId.TryGetValue(shopId, out var product)
                && IapBridge.Instance.GetLocalizedPrice(product) is { Length: > 0 } price)
            {
                return price;
            }
            if (!ClientEnv.GetShowDefaultPriceWhenIapPriceUnavailable())
            {
                return null;
            }
        }
        // Written with a point in every language: 6.5 becomes "￥6.5".
        return "￥" + row.CNYPrice.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>The price for a label: dots until the store has told it.</summary>
    public string GetShownPrice(int shopId) => GetLocalizedPrice(shopId) is { Length: > 0 } price ? price : "...";

    /// <param name="provider">The store; empty for the one of this edition.</param>
    public void Purchase(int shopId, int param1, string? provider)
    {
        ZyLog.Log(LogModule.Sys, $"[IAP] Purchase enter: shopId={shopId}, initialized={m_initialized}, cacheCount={m_shopIdToChannelId.Count}");
        if (!m_initialized)
        {
            IranChannelEvents.PurchaseFail("iap_not_initialized");
            ZyLog.LogWarning(LogModule.Sys, "[IAP] Purchase 失败 [A]: 尚未初始化，尝试重新 Init。");
            UiToast.ShowText(NotReadyKey, ToastSeconds);
            // Prepares the next attempt only; this purchase is not resumed, and the player has to
            // tap again.
            Init();
            return;
        }
        if (!m_shopIdToChannelId.TryGetValue(shopId, out var product))
        {
            IranChannelEvents.PurchaseFail("product_not_configured");
            ZyLog.LogError(LogModule.Sys, $"[IAP] Purchase 失败 [B]: shopId={shopId} 未配置 ChannelProductId。");
            UiToast.ShowText(NotOnSaleKey, ToastSeconds);
            return;
        }
        ZyLog.Log(LogModule.Sys, $"[IAP] Dispatch purchase to bridge. shopId={shopId}, channelId={product}");
        AppsFlyerChannelEvents.PurchaseViewTry(shopId, param1);
        // For other offers param1 is not a pack, so the store gets 0.
        var packId = CsvConfigManager.GetConfig<CsvShop>(shopId)?.ShopType == (int)ProductType.GrowthPack ? param1 : 0;
        var account = CurrentAccountId;
        IapBridge.Instance.Purchase(
            shopId,
            product,
            packId,
            result =>
            {
                // The provider later decides the platform code and whether the store must be told,
                // so a result without one takes that of the request. A null result passes through
                // to the next method.
                if (result is { Provider: null or "" })
                {
                    result.Provider = provider;
                }
                // Somebody else plays now. The store keeps the purchase for the one who paid.
                if (CurrentAccountId == account)
                {
                    OnBridgePurchaseResult(result, param1);
                }
            },
            provider);
    }

    public void OnBridgePurchaseResult(IapPurchaseResult? result, int param1)
    {
        switch (result)
        {
            case null:
                IranChannelEvents.PurchaseFail("native_null_result");
                ZyLog.LogError(LogModule.Sys, "[IAP] Bridge purchase callback returned null.");
                UiToast.ShowText(CommonTextKeys.PaymentFailed, ToastSeconds);
                break;
            // Tested before success, so a pending payment is never queued, even if it is also
            // marked successful.
            case { IsPending: true }:
                ZyLog.Log(LogModule.Sys, "[IAP] payment is pending; entitlement waits for PURCHASED.");
                UiToast.ShowText(PendingKey, ToastSeconds);
                break;
            case { Success: true }:
                EnqueueReceipt(result, notifyFailure: true, processNow: true, param1, isRestore: false);
                break;
            case { UserCancelled: true }:
                UiToast.ShowText(CommonTextKeys.PaymentCancelled, ToastSeconds);
                break;
            default:
                IranChannelEvents.PurchaseFail("native_purchase_failed");
                ZyLog.LogError(LogModule.Sys, "[IAP] Purchase failed: " + result.ErrorMessage);
                UiToast.ShowText(CommonTextKeys.PaymentFailed, ToastSeconds);
                break;
        }
    }

    /// <summary>Stores write their prices as the language has it.</summary>
    private void RefreshPrices()
    {
        // While a query runs, the prices are only marked as old and its callback asks again.
        // Before Init nothing happens, as Init fetches them anyway.
        m_pricesAreOld = m_priceQueryInFlight;
        if (m_initialized && !m_priceQueryInFlight)
        {
            FetchPrices();
        }
    }
}
