/*
 * Takes paid purchases to the game server and closes them afterwards. EnqueueReceipt accepts them
 * from a fresh payment or from TryRestorePurchases, and ProcessNextReceipt reports the head of the
 * queue, one at a time. HandleServerReceiptResult then consumes the purchase, gives it up or keeps
 * it for another try; CompleteReceipt removes it and starts the next. m_activeReceipt marks the
 * one under way, and an answer for a receipt that is no longer active is ignored.
 */
using MessageStruct;

namespace Game;

// From the payment to the goods.
public sealed partial class IapProductManager
{
    private const string NoAnswerYetKey = "4f2a6e81-0c9d-47b5-b3e6-58d1a7c2f904";
    private const string NothingMissingKey = "9e4b7c13-6d2f-4a80-bc51-73f0e8a1d965";
    private const float RetrySeconds = 10;
    private const int Accepted = 1;
    private const int AcceptedBefore = 2;

    /// <summary>The server cannot tell what was bought.</summary>
    private const int NotMatched = 4;

    /// <summary>The first is the next one; it stays there until the server has answered.</summary>
    private readonly List<PendingReceipt> m_receiptQueue = [];
    /// <summary>
    /// Purchases that were confirmed to the store. Should a restore still list one, EnqueueReceipt
    /// leaves it out.
    /// </summary>
    private readonly HashSet<string> m_completedKeys = [];

    /// <summary>
    /// Serves as a lock as well: while it is set, no other receipt is sent.
    /// </summary>
    private PendingReceipt? m_activeReceipt;
    private Routine? m_retry;

    /// <summary>The player for whom the store looks; none while it does not.</summary>
    private int? m_restoresFor;

    /// <summary>A restore was asked for while the store was at work on the prices, or for another player.</summary>
    private bool m_restoreRequested;

    /// <summary>The player waits for what a restore finds.</summary>
    private bool m_restoreIsWatched;

    /// <summary>Looks in the store for what was paid and never arrived.</summary>
    /// <param name="isWatched">The player has asked, so he hears also when there is nothing.</param>
    public void TryRestorePurchases(bool isWatched = false)
    {
        // Only ever switched on here, so a silent restore cannot take the message from a player
        // who is already waiting.
        m_restoreIsWatched |= isWatched;
        if (ClientEnv.GetTestPay())
        {
            TellWatcher(NothingMissingKey);
            return;
        }
        if (!m_initialized)
        {
            ZyLog.LogWarning(LogModule.Sys, "[IAP] restore skipped: IAP not initialized");
            TellWatcher(NotReadyKey);
            return;
        }
        var account = CurrentAccountId;
        // A restore for this player is running. Its callback will answer the watcher too, since
        // the flag was set above.
        if (m_restoresFor == account)
        {
            return;
        }
        // Parked until the price query or the other player's restore ends; both then call
        // RestoreIfRequested.
        if (m_priceQueryInFlight || m_restoresFor != null)
        {
            m_restoreRequested = true;
            return;
        }
        // Set before the call, so that a callback that comes at once still clears it.
        m_restoresFor = account;
        IapBridge.Instance.RestorePurchases(result =>
        {
            m_restoresFor = null;
            // The player changed while the store was looking. These purchases are not queued for
            // the new one, but a restore he asked for meanwhile starts now.
            if (account != CurrentAccountId)
            {
                RestoreIfRequested();
                return;
            }
            if (!result.Success)
            {
                ZyLog.LogWarning(LogModule.Sys, "[IAP] restore failed: " + result.ErrorMessage);
                TellWatcher(NotReadyKey);
                return;
            }
            ZyLog.Log(LogModule.Sys, $"[IAP] owned purchases count={result.Purchases.Count}");
            // The arrival of the others speaks for itself.
            TellWatcher(result.Purchases.Count == 0 ? NothingMissingKey : null);
            foreach (var purchase in result.Purchases)
            {
                EnqueueReceipt(purchase, notifyFailure: false, processNow: false, param1: 0, isRestore: true);
            }
            // One call is enough for the whole batch, as each completed receipt starts the next.
            ProcessNextReceipt();
        });
    }

    /// <param name="notifyFailure">The player waits for it.</param>
    public void EnqueueReceipt(IapPurchaseResult? result, bool notifyFailure, bool processNow, int param1, bool isRestore)
    {
        if (result is not { Success: true })
        {
            return;
        }
        if (string.IsNullOrEmpty(result.Receipt))
        {
            ZyLog.LogError(LogModule.Sys, "[IAP] owned purchase has no receipt; keeping it unconsumed.");
            return;
        }
        var shopId = ResolveShopIdForChannel(result.ShopId, result.ChannelProductId);
        // A fresh payment cannot be reported without its offer. A restored one goes on with 0,
        // because there the server gets the shop ID merely as a hint.
        if (shopId == 0 && !isRestore)
        {
            if (notifyFailure)
            {
                IranChannelEvents.PurchaseFail("product_not_resolved");
                UiToast.ShowText(CommonTextKeys.PaymentFailed, ToastSeconds);
            }
            ZyLog.LogError(LogModule.Sys, "[IAP] 找不到 shopId for channelId=" + result.ChannelProductId);
            return;
        }
        // The first of token, order ID and receipt that is not empty identifies the purchase. The
        // prefix keeps kinds apart: without a token, order "A1" becomes "order:A1" and cannot
        // equal a token "A1".
        var key = !string.IsNullOrEmpty(result.PurchaseToken) ? "token:" + result.PurchaseToken
            : !string.IsNullOrEmpty(result.ChannelOrderId) ? "order:" + result.ChannelOrderId
            : "receipt:" + result.Receipt;
        // The active receipt is found here too, because it stays in the queue until it is
        // completed.
        if (m_completedKeys.Contains(key) || m_receiptQueue.Exists(waiting => waiting.Key == key))
        {
            ZyLog.Log(LogModule.Sys, "[IAP] Duplicate purchase callback ignored.");
            return;
        }
        // A pack ID above 0 in the store's result wins over param1. Whether this is a first cash
        // purchase is asked now, before the server has seen the receipt, and used later in
        // ReportSuccess.
        m_receiptQueue.Add(new PendingReceipt(
            result, shopId, result.PackId > 0 ? result.PackId : param1, key, ShopManager.Instance.IsFirstCashPurchase(), isRestore));
        ZyLog.Log(LogModule.Sys, $"[IAP] Purchase queued shopId={shopId}, channelId={result.ChannelProductId}");
        if (processNow)
        {
            ProcessNextReceipt();
        }
    }

    /// <summary>The offer that a product of the store stands for; 0 when it could be several.</summary>
    public int ResolveShopIdForChannel(int nativeShopId, string? channelId)
    {
        if (string.IsNullOrEmpty(channelId) || !m_channelIdToShopIds.TryGetValue(channelId, out var shopIds))
        {
            return 0;
        }
        // With offers 5 and 9 for one product, a native ID of 9 gives 9, while 0 is ambiguous and
        // gives 0 below. With 5 as the only offer, any native ID leads to 5.
        if (shopIds.Contains(nativeShopId) || shopIds.Count == 1)
        {
            return shopIds.Contains(nativeShopId) ? nativeShopId : shopIds[0];
        }
        ZyLog.LogError(
            LogModule.Sys, $"[IAP] channelId={channelId} 对应多个 shopId=[{string.Join(",", shopIds)}]，缺少购买时的 shopId，不能安全补单。");
        return 0;
    }

    public void ProcessNextReceipt()
    {
        // When something is under way or the connection is down, the queue just waits for the next
        // call, which comes from Init, a new purchase, a completed receipt or the retry.
        if (m_activeReceipt != null || m_receiptQueue.Count == 0 || SocketManager.Instance.State != NetState.Connected)
        {
            return;
        }
        m_activeReceipt = m_receiptQueue[0];
        if (m_activeReceipt.IsRestore)
        {
            ReportRestoreReceipt(m_activeReceipt);
        }
        else
        {
            ReportReceipt(m_activeReceipt);
        }
    }

    /// <summary>The number by which the server knows a store.</summary>
    private static int GetPlatformCode(string? provider) => provider?.ToLowerInvariant() switch
    {
        PayProvider.GooglePlay => 1,
        PayProvider.Bazaar => 3,
        PayProvider.Myket => 4,
        _ => ClientEnv.GetChannelName().ToLowerInvariant() switch
        {
            "bazaar" => 3,
            "myket" => 4,
            _ => 1,
        },
    };

    /// <summary>
    /// Reports a fresh payment. The pack ID goes along only if the offer is a growth pack,
    /// otherwise 0; missing texts are sent as empty ones.
    /// </summary>
    private void ReportReceipt(PendingReceipt receipt)
    {
        var purchase = receipt.Purchase;
        C_To_S_1052 request = new()
        {
            shop_id = receipt.ShopId,
            platform = GetPlatformCode(purchase.Provider),
            product_id = purchase.ChannelProductId ?? "",
            channel_order_id = purchase.ChannelOrderId ?? "",
            receipt = purchase.Receipt ?? "",
            original_json = purchase.OriginalJson ?? "",
            signature = purchase.Signature ?? "",
            pack_id = CsvConfigManager.GetConfig<CsvShop>(receipt.ShopId)?.ShopType == (int)ProductType.GrowthPack ? receipt.Param1 : 0,
        };
        SocketManager.Instance.SendMsg(() => request, reply =>
        {
            ZyLog.Log(LogModule.Sys, $"[IAP] 1052 resp ret={reply.ret}, info={reply.info}");
            HandleServerReceiptResult(receipt, reply.ret, reply.info);
        });
    }

    /// <summary>
    /// Reports a purchase found by a restore. Offer and pack are hints, and the offer may be 0.
    /// </summary>
    private void ReportRestoreReceipt(PendingReceipt receipt)
    {
        var purchase = receipt.Purchase;
        C_To_S_1034 request = new()
        {
            platform = GetPlatformCode(purchase.Provider),
            product_id = purchase.ChannelProductId ?? "",
            channel_order_id = purchase.ChannelOrderId ?? "",
            receipt = purchase.Receipt ?? "",
            original_json = purchase.OriginalJson ?? "",
            signature = purchase.Signature ?? "",
            shop_id_hint = receipt.ShopId,
            pack_id_hint = receipt.Param1,
        };
        SocketManager.Instance.SendMsg(() => request, reply =>
        {
            // An accepting answer must also name the token that was sent. If it differs, the
            // purchase is not consumed and leaves the queue as failed; for other answers the token
            // does not matter.
            if (reply.ret is Accepted or AcceptedBefore && reply.verified_purchase_token != purchase.PurchaseToken)
            {
                ZyLog.LogError(LogModule.Sys, "[IAP] 1034 response did not confirm this purchase token.");
                CompleteReceipt(receipt, success: false);
                return;
            }
            ZyLog.Log(LogModule.Sys, $"[IAP] 1034 resp ret={reply.ret}, info={reply.info}");
            HandleServerReceiptResult(receipt, reply.ret, reply.info);
        });
    }

    /// <summary>
    /// Sorts the answers: 1 and 2 consume the purchase, 0 without info counts as no answer and
    /// keeps it, everything else gives it up for now.
    /// </summary>
    private void HandleServerReceiptResult(PendingReceipt receipt, int ret, string? info)
    {
        if (receipt != m_activeReceipt)
        {
            return;
        }
        if (ret is Accepted or AcceptedBefore)
        {
            // A purchase accepted before, or one that was restored, is consumed without being
            // tracked as a sale.
            if (ret == Accepted && !receipt.IsRestore)
            {
                ReportSuccess(receipt);
            }
            Consume(receipt);
            return;
        }
        // The info tells the two cases of 0 apart: with a text it is a refusal, with null no
        // answer came.
        if (ret == 0 && info == null)
        {
            KeepForLater(receipt);
            return;
        }
        // Nobody waits for a single restored purchase, so its failure stays without a toast.
        if (!receipt.IsRestore)
        {
            if (ret == 0)
            {
                IranChannelEvents.PurchaseFail("receipt_verification_failed");
            }
            UiToast.ShowReason(info, CommonTextKeys.PaymentFailed, ToastSeconds);
        }
        if (ret == NotMatched)
        {
            ZyLog.LogWarning(LogModule.Sys, "[IAP] restore requires server-side order reconciliation.");
        }
        CompleteReceipt(receipt, success: false);
    }

    /// <summary>
    /// The answer was lost, and perhaps the question. It goes first after a while or when the connection is back: the server knows whether
    /// it has heard it before.
    /// </summary>
    private void KeepForLater(PendingReceipt receipt)
    {
        ZyLog.LogWarning(LogModule.Sys, "[IAP] no answer; the purchase stays at the head of the queue.");
        // Frees the lock but leaves the receipt at index 0, so the next ProcessNextReceipt sends
        // the same one again.
        m_activeReceipt = null;
        if (!receipt.IsRestore)
        {
            UiToast.ShowText(NoAnswerYetKey, ToastSeconds);
        }
        // At most one timer runs; a newer lost answer starts the wait anew.
        m_retry?.Stop();
        m_retry = GlobalCoroutineManager.Instance.StartGlobalCoroutine(AskAgain());
    }

    private IEnumerator<Wait> AskAgain()
    {
        yield return Wait.RealSeconds(RetrySeconds);
        // Does nothing if another call has already set a receipt to work or the connection is
        // still down.
        ProcessNextReceipt();
    }

    private static void ReportSuccess(PendingReceipt receipt)
    {
        var purchase = receipt.Purchase;
        AppsFlyerChannelEvents.PurchaseViewCompleted(receipt.Key, receipt.ShopId, receipt.Param1);
        // Null leaves the choice to the channel of this edition, whatever store the purchase
        // itself names. Only code 1 sends this event.
        if (GetPlatformCode(null) == 1)
        {
            AppsFlyerChannelEvents.Purchase(
                receipt.Key,
                purchase.ChannelProductId,
                purchase.ChannelOrderId,
                purchase.PriceAmountMicros,
                purchase.PriceCurrencyCode,
                purchase.Quantity);
        }
        IranChannelEvents.PurchaseSuccess(
            receipt.Key,
            receipt.ShopId,
            purchase.ChannelProductId,
            purchase.ChannelOrderId,
            IapBridge.Instance.GetLocalizedPrice(purchase.ChannelProductId ?? ""),
            receipt.FirstPurchaseCandidate);
    }

    /// <summary>The goods are there. Some stores have to be told, others hear it from the server.</summary>
    private void Consume(PendingReceipt receipt)
    {
        var purchase = receipt.Purchase;
        // Platform 1 needs no confirmation from here, so the receipt is finished at once.
        if (GetPlatformCode(purchase.Provider) == 1)
        {
            CompleteReceipt(receipt, success: true);
            return;
        }
        // The store can only be told by token. The receipt is dropped as failed and its key not
        // remembered, so a later restore can queue it again.
        if (string.IsNullOrEmpty(purchase.PurchaseToken))
        {
            ZyLog.LogError(LogModule.Sys, "[IAP] server accepted receipt without purchaseToken; cannot consume.");
            CompleteReceipt(receipt, success: false);
            return;
        }
        IapBridge.Instance.ConfirmPurchase(
            purchase.PurchaseToken,
            (success, error) =>
            {
                if (!success)
                {
                    ZyLog.LogError(LogModule.Sys, "[IAP] Native purchase consume failed: " + error);
                }
                // The server has accepted by now. If the store fails to confirm, only the key
                // stays out of the completed ones, which leaves the way open for a restore.
                CompleteReceipt(receipt, success);
            },
            purchase.Provider);
    }

    /// <param name="success">Otherwise the store still has the purchase, and the next restore finds it.</param>
    private void CompleteReceipt(PendingReceipt receipt, bool success)
    {
        // Confirming takes time, and Init may have reset the active receipt meanwhile.
        if (receipt != m_activeReceipt)
        {
            return;
        }
        m_receiptQueue.Remove(receipt);
        // Purchases of platform 1 are not remembered, as nothing was confirmed to the store for
        // them; a restore may report them again.
        if (success && GetPlatformCode(receipt.Purchase.Provider) != 1)
        {
            m_completedKeys.Add(receipt.Key);
        }
        m_activeReceipt = null;
        ProcessNextReceipt();
    }

    private void TellWatcher(string? key)
    {
        // A null key ends the waiting without a message.
        if (m_restoreIsWatched && key != null)
        {
            UiToast.ShowText(key, ToastSeconds);
        }
        m_restoreIsWatched = false;
    }

    private void RestoreIfRequested()
    {
        // Cleared before the call, because TryRestorePurchases may have to park the request again.
        if (m_restoreRequested)
        {
            m_restoreRequested = false;
            TryRestorePurchases();
        }
    }

    /// <summary>
    /// For a change of player. An answer still on its way then finds no active receipt and is
    /// ignored.
    /// </summary>
    private void ForgetReceipts()
    {
        m_receiptQueue.Clear();
        m_completedKeys.Clear();
        m_activeReceipt = null;
    }
}
