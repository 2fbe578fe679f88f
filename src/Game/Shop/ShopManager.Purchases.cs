/*
 * Takes a purchase from the press of a button to the server's answer. Buy describes the offer and
 * branches by currency: money goes to a payment provider, or straight to the server in test
 * editions, an advertisement is shown first, and other currencies need a sufficient balance and
 * the player's consent. The last two meet in PurchaseCommodity, which sends goods of the day as
 * request 1016 and the rest as 1006. The answers renew the shop data held by the class, and the
 * Tell methods word a refusal according to whether the server gave a reason.
 */
using MessageStruct;

namespace Game;

// Buying: every offer of every shop goes this way, and every way ends with a word to the player.
public sealed partial class ShopManager
{
    private const string NoticeKey = "d4f1a878-1695-4027-b6d1-74d7ee3b0ab8";
    private const string BuyThisKey = "da7d3264-67e7-40b4-9de8-cd5939b598a3";
    private const string ToShopKey = "c30421d7-f9eb-4700-bd66-e16e3ce04030";
    private const string NotBoughtKey = "5c7d7e02-7ed7-4565-aa6d-b44e142976ef";
    private const string NoAnswerKey = "3c1d7f0a-52be-4c39-9f7e-6a8b0c41d2e5";
    private const string RechargeClosedKey = "d56acd90-93b8-4a5f-b564-60b1d34a619a";
    private const string NewDayKey = "89fd1361-b277-4591-b7e6-f6cb78c55b55";
    private const string NoPaymentMethodKey = "4e4aaa26-a884-4395-aa9c-13224bbc8777";

    /// <summary>
    /// Values of cat in request 1006. A purchase earned with an advertisement also goes out as
    /// ForCurrency; ForNothing belongs to BuyForNothing.
    /// </summary>
    private const int ForCurrency = 0;
    private const int ForNothing = 1;

    /// <summary>Of players whose purchases are limited, by age: too much at once, and too much in a month.</summary>
    private static readonly Dictionary<(int Ret, int State), string> m_limitKeys = new()
    {
        [(2, 2)] = "8dbb243e-1028-4e21-bcd1-848bfda8552e",
        [(2, 3)] = "ed2f7317-0d15-49d5-a01e-973b2d1c8605",
        [(3, 2)] = "de333067-4e63-4602-bb2c-3324c45d654f",
        [(3, 3)] = "b847ad38-68e5-4cc0-98e3-975a3531e722",
    };

    /// <param name="source">Where the player bought it, for the statistics.</param>
    /// <param name="param1">Which offer it was, for growth packs.</param>
    public void Buy(ProductType commodityType, int shopID, string? source, int param1)
    {
        // Must come before the check for sold out: an offer that is not found has a purchase_limit
        // of 0 as well and would be called sold out.
        if (Describe(commodityType, shopID, param1) is not { } offer)
        {
            // The goods of the day have changed under the player's finger.
            UiToast.ShowText(NotBoughtKey);
            // Sends something only while no goods are held and no such request runs; otherwise it
            // returns at once.
            GetDailyStoreInfo();
            return;
        }
        // Here 0 means that none are left. Checked before the currency, so that nobody watches an
        // advertisement for something sold out.
        if (commodityType == ProductType.DailyStore && FindDailyOffer(shopID).purchase_limit == 0)
        {
            UiToast.ShowText(CommonTextKeys.SoldOut);
            return;
        }
        switch (offer.currency)
        {
            // Has to stand before the plain Money case, which would otherwise take every offer for
            // money.
            case ShopCurrency.Money when ClientEnv.GetTestPay():
                BuyForNothing(offer);
                break;
            case ShopCurrency.Money:
                BuyForMoney(offer, source);
                break;
            case ShopCurrency.Advertisement:
                // No question is asked here. The purchase is sent from the callback for the
                // reward, and fromAdReward makes the request wait for a connection if there is
                // none.
                AdManager.Instance.ShowRewardedAd(
                    ResolveAdPlacementForShop(commodityType, shopID), () => PurchaseCommodity(commodityType, offer, fromAdReward: true));
                break;
            // Prices are compared as they are shown, in whole numbers.
            case var currency when GetBalance(currency) >= (int)offer.price:
                // The offer is captured as the player sees it now; PurchaseAsked compares it with
                // the current price once he agrees.
                UiShopTips.AskToBuy(
                    offer, LocalizedUtil.Instance.StringHelper(BuyThisKey, offer.name), () => PurchaseAsked(commodityType, offer));
                break;
            default:
                UiShopTips.OpenNotEnough();
                break;
        }
    }

    public void PurchaseCommodity(ProductType commodityType, CommodityInfo offer, bool fromAdReward)
    {
        if (commodityType == ProductType.DailyStore)
        {
            BuyDailyStoreCommodity(offer, fromAdReward);
        }
        else
        {
            BuyOperaCommodity(offer, fromAdReward);
        }
    }

    public void BuyDailyStoreCommodity(CommodityInfo offer, bool fromAdReward)
    {
        if (IsNextDay)
        {
            GetDailyStoreInfo();
            UiToast.ShowText(NewDayKey, 2);
        }
        // On success AskDailyStore has already stored the new list and told the screens when this
        // callback runs, so only the word to the player is left. With an AdReward the request is
        // repeated until answered, and a refusal spares the player the next advertisement.
        AskDailyStore(
            new C_To_S_1016 { cat = 3, shop_id = offer.id },
            "每日商店-购买失败！",
            static reply =>
            {
                if (reply.ret == 1)
                {
                    UiToast.ShowText(CommonTextKeys.Bought);
                }
                else
                {
                    TellNotBought(reply.info);
                }
            },
            fromAdReward ? new AdReward(ResolveAdPlacementForShop(ProductType.DailyStore, offer.id), $"daily_store_item:{offer.id}") : null);
    }

    /// <summary>
    /// Serves every product type except DailyStore, not just the Opera ones.
    /// </summary>
    public void BuyOperaCommodity(CommodityInfo offer, bool fromAdReward) => Ask(
        new C_To_S_1006 { id = offer.id, param1 = offer.param1, cat = ForCurrency },
        reply =>
        {
            // Done before the result is looked at, so the travelling offers are read anew after a
            // refusal or a lost answer too.
            GetTravelSalesInfo(force: true);
            // A refusal with a reason has changed no limits and needs no new request.
            if (reply.ret == 1 || reply.info == null)
            {
                // Without an answer it may have worked all the same.
                GetRechargeLimitInfo(force: true);
            }
            if (reply.ret != 1)
            {
                ZyLog.Log(LogModule.Sys, $"收到1006回复，购买失败：{reply.ret}错误信息：{reply.info}");
                TellRefused(reply.info);
                return;
            }
            ZyLog.Log(LogModule.Sys, "收到1006回复，购买成功：");
            UiToast.ShowText(CommonTextKeys.Bought);
            // The answer to 1006 is not used to update growth packs, so their manager has to ask
            // for them itself.
            if (CsvConfigManager.GetConfig<CsvShop>(offer.id)?.ShopType == (int)ProductType.GrowthPack)
            {
                GrowthPackManager.Instance.RequestPacks();
            }
        },
        fromAdReward
            ? new AdReward(
                ResolveAdPlacementForShop((ProductType)CsvConfigManager.GetConfig<CsvShop>(offer.id)!.ShopType, offer.id), $"shop_item:{offer.id}")
            : null);

    /// <param name="provider">Who takes the money; empty for the store of this edition.</param>
    public void StartCashPayment(int shopId, int param1, string provider)
    {
        // Lower case is used for the comparison only, so "Alipay" and "alipay" take the same way;
        // the managers get the name as it was spelled.
        switch (provider.ToLowerInvariant())
        {
            case PayProvider.WeChatPay:
                WeChatPayManager.Instance.Pay(shopId, param1);
                break;
            case PayProvider.Alipay:
                AlipayManager.Instance.Pay(shopId, param1, provider);
                break;
            case "" or PayProvider.GooglePlay or PayProvider.Bazaar or PayProvider.Myket:
                IapProductManager.Instance.Purchase(shopId, param1, provider);
                break;
            default:
                ZyLog.LogWarning(LogModule.Sys, "[Shop] 未支持的支付方式: " + provider);
                ShowPaymentMethodUnavailable();
                break;
        }
    }

    public static void ShowPaymentMethodUnavailable() => UiToast.ShowText(NoPaymentMethodKey);

    /// <summary>For a test edition in which nobody can pay.</summary>
    public static void ShowRechargeClosedBetaTips()
    {
        // The first argument is a text key, the second the finished text, which is why only the
        // latter is looked up here.
        UiShopTips.Open(NoticeKey, LocalizedUtil.Instance.StringHelper(RechargeClosedKey), confirm: (CommonTextKeys.Confirm, static () => { }));
    }

    /// <summary>Whether what somebody has is enough for a price.</summary>
    public static bool CompareUserToShop(int commdityPrice, int cilckPrice) => cilckPrice >= commdityPrice;

    /// <summary>
    /// Any other currency gives -1, which is below even a price of 0, so Buy ends at "not enough".
    /// Without a user the balance is 0, which still covers a free offer.
    /// </summary>
    private static int GetBalance(ShopCurrency currency) => currency switch
    {
        ShopCurrency.RedDiamond => UserManager.Current?.RedDiamond ?? 0,
        ShopCurrency.Diamond => UserManager.Current?.Diamond ?? 0,
        _ => -1,
    };

    /// <param name="info">The server's reason. Null when its answer was lost, and nobody knows on which side of the purchase.</param>
    private static void TellNotBought(string? info) => UiToast.ShowReason(info, info == null ? NoAnswerKey : NotBoughtKey, delay: 2);

    /// <summary>
    /// Null and empty both go on unchanged, because TellNotBought tells them apart: null means no
    /// answer came, empty means refused without a reason. A real reason opens a window with a way
    /// to the recharge shop.
    /// </summary>
    private static void TellRefused(string? info)
    {
        if (string.IsNullOrEmpty(info))
        {
            TellNotBought(info);
        }
        else
        {
            UiShopTips.Open(NoticeKey, info, go: (ToShopKey, UiShops.OpenRecharge));
        }
    }

    /// <summary>
    /// Speaks only for results 2 and 3 of users whose State is 2 or 3. A result of 1 has no entry
    /// in m_limitKeys, so a success passes silently.
    /// </summary>
    private static void OnBought(int result)
    {
        if (UserManager.Current is { } user && m_limitKeys.TryGetValue((result, user.State), out var key))
        {
            UiTips.ShowNotice(LocalizedUtil.Instance.StringHelper(key), LocalizedUtil.Instance.StringHelper(CommonTextKeys.Confirm));
        }
    }

    /// <summary>The goods of the day may have changed while the player thought it over. He pays no price that he has not seen.</summary>
    private void PurchaseAsked(ProductType commodityType, CommodityInfo offer)
    {
        // Any difference stops the purchase, a lower price too: agreed at 100 and now 80, nothing
        // is sent. An offer that is no longer found does not stop it; the server then decides.
        if (Describe(commodityType, offer.id, offer.param1) is { } today && today.price != offer.price)
        {
            UiToast.ShowText(NewDayKey, 2);
            return;
        }
        PurchaseCommodity(commodityType, offer, fromAdReward: false);
    }

    /// <summary>
    /// Null when the offer is unknown: no row in CsvShop, or not among the goods of the day. Daily
    /// offers take price and currency from the server's list, and just the name from the item
    /// table.
    /// </summary>
    private CommodityInfo? Describe(ProductType commodityType, int shopID, int param1)
    {
        if (commodityType != ProductType.DailyStore)
        {
            return CsvConfigManager.GetConfig<CsvShop>(shopID) is { } row
                ? new CommodityInfo(shopID, row.CommodityName_L, (ShopCurrency)row.CurrType, row.CommdityPrice, param1, GoodsOf(row))
                : null;
        }
        var offer = FindDailyOffer(shopID);
        return offer.id == 0
            ? null
            : new CommodityInfo(
                shopID,
                CsvConfigManager.GetConfig<CsvItem>(offer.commodity.tid)?.Name_L ?? "",
                (ShopCurrency)offer.currency_type,
                offer.discount_price,
                param1,
                [offer.commodity]);
    }

    /// <summary>
    /// Gives an empty item with id 0 both when no goods are held and when none matches. Callers
    /// test for that id, not for null.
    /// </summary>
    private MsgDailyShopItem FindDailyOffer(int shopId) => m_lastDailyStoreDate?.daily_shop_list?.Find(offer => offer.id == shopId) ?? default;

    /// <summary>
    /// Each entry needs an item id and a count; the rarity may be missing and is then 0. An entry
    /// of 1001, 5 becomes tid 1001, num 5, rarity 0.
    /// </summary>
    private static Item[] GoodsOf(CsvShop row) =>
        [.. RewardCells.ItemsOf(row.RewardId).Select(static item => new Item { tid = item[0], num = item[1], rarity = item.ElementAtOrDefault(2) })];

    /// <summary>In editions for trying out the server hands over what costs money.</summary>
    private void BuyForNothing(CommodityInfo offer) => SocketManager.Instance.SendMsg(
        () => new C_To_S_1006 { id = offer.id, param1 = offer.param1, cat = ForNothing },
        reply =>
        {
            // Sent for every answer, a refusal included, so listeners must look at the result
            // themselves.
            EventManager.sendEvent(EventName.Msg_Buy, reply.ret);
            if (reply.ret == 1)
            {
                // Nothing in this answer is kept, so travelling offers, limits and first-payment
                // gifts are all fetched again.
                RefreshAfterCashPayment();
            }
            else
            {
                TellNotBought(reply.info);
            }
        });

    /// <summary>
    /// Lets the player choose a provider in a native dialog and starts the payment from its answer.
    /// Choosing may fail twice over: the call may not start, seen in the returned code, or the
    /// answer may report an error.
    /// </summary>
    private void BuyForMoney(CommodityInfo offer, string? source)
    {
        Track("gift_exposure");
        var code = NativeBridge.Call("selectPayMethod", "", answer =>
        {
            var payload = NativeCallbackPayload.Parse(answer);
            // The player closed the choice himself, so he gets no message.
            if (payload.IsCancelled)
            {
                return;
            }
            // Success without a provider counts as a failure. An empty provider is accepted and
            // leads to the store of this edition.
            if (payload.IsSuccess && payload.Get("provider") is { } provider)
            {
                // Counted only once a provider is chosen, whereas gift_exposure is counted before
                // the dialog opens.
                Track("gift_click");
                StartCashPayment(offer.id, offer.param1, provider);
                return;
            }
            ZyLog.LogWarning(LogModule.Sys, "[Shop] 选择支付方式失败: " + payload.ErrorMessage);
            ShowPaymentMethodUnavailable();
        }, isForPlayer: true);
        // Any other code means that no answer is to be awaited, so the player is told right here.
        if (code != NativeBridge.ResultAsync)
        {
            ZyLog.LogWarning(LogModule.Sys, "[Shop] selectPayMethod: " + NativeBridge.DescribeResult(code));
            ShowPaymentMethodUnavailable();
        }

        void Track(string eventName)
        {
            // Plain recharges stay out of these statistics. An offer without a row in CsvShop
            // gives null here, differs from Recharge, and is counted.
            if (CsvConfigManager.GetConfig<CsvShop>(offer.id)?.ShopType != (int)ProductType.Recharge)
            {
                DotSystem.Track(eventName, offer.name, source ?? "");
            }
        }
    }
}
