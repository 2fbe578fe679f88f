/*
 * Listens for four kinds of server push and for a change of language, and turns them into screens,
 * new player data or further requests. A data push enters at MessageHandle: a flag that ends the
 * connection is handled first, and then, if there is a player, either the flag alone or the goods
 * through Apply. Mail and quest pushes only make the game ask the server again, and the addiction
 * push shows a tip. Many steps on screens and requests go through the static Effects, so they can
 * be replaced.
 */
using MessageStruct;

namespace Game;

/// <summary>Takes what the server sends unasked: changed goods, the end of the connection, new mail, notices and quests.</summary>
public sealed partial class ServerPush
{
    private const string OpenedElsewhereKey = "5713ccdf-cf44-43b4-9007-e9066147f272";
    private const string RestYourEyesKey = "ff05cb01-90a3-4e42-8c11-1cd3877955ed";

    /// <summary>The reason for which <see cref="ComLoading"/> covers the screen during a payment.</summary>
    private const int PaymentWaiting = 1;

    /// <summary>
    /// Nothing is heard before Instance has run this constructor. Init only logs, but calling it
    /// through Instance is enough to bring the subscriptions about.
    /// </summary>
    private ServerPush()
    {
        EventManager.addEvent<S_To_C_2001>(EventName.Msg_UserDataPush, MessageHandle);
        EventManager.addEvent<S_To_C_2002>(EventName.Msg_MailPush, MailHandler);
        EventManager.addEvent<S_To_C_2003>(EventName.Msg_AddictionPush, AddictionHandler);
        EventManager.addEvent<S_To_C_2004>(EventName.Msg_QuestPush, QuestHandler);
        EventManager.addEvent<LanguageType>(EventName.Language_Switching, OnLanguageChanged);
    }

    /// <summary>The values of item_flag; others only bring changes.</summary>
    public enum ChangeInfoType
    {
        GetReward = 1,
        PayResponse = 2,
        PayError = 3,
        Addiction = 4,
        GetShardAndEquip = 5,
        KickedByOtherLogin = 6,
    }

    public static ServerPush Instance => GameService<ServerPush>.Get(static () => new ServerPush());

    /// <summary>Tests put their own in its place.</summary>
    internal static IPushEffects Effects { get; set; } = new PushEffects();

    public void Init() => ZyLog.Log(LogModule.Sys, "<color=green>ServerPush Init!</color>");

    public void MessageHandle(S_To_C_2001 push)
    {
        // The test spares writing the whole push as JSON when the log is off.
        if (ZyLog.IsEnabled(LogModule.Sys))
        {
            ZyLog.Log(LogModule.Sys, "<color=green>收到服务器推送：</color>" + MessageJson.Write(push));
        }
        // The cast accepts numbers without a name in the enum. Such a flag, say 9, matches no case
        // further on, but the changes and goods that came with it are still handled.
        var flag = (ChangeInfoType)push.item_flag;
        HandleTerminalFlag(flag);
        // Looked up only after the terminal flag, which must work without a player. From here on
        // the same user is passed along, so all steps of one push change the same data.
        if (UserManager.Current is not { } user)
        {
            ZyLog.LogWarning(LogModule.Net, $"[ServerPush] Skip push without player data. flag={push.item_flag}");
            return;
        }
        // Only null counts as absent. An empty list still leads to Apply, and there any two of the
        // three may be null.
        if (push.change == null && push.item == null && push.extra_item == null)
        {
            HandleFlagOnlyPush(flag);
        }
        else
        {
            Apply(push, flag, user);
        }
        user.SetNextRecoverTime(push.stamina_next_recover_at, push.sweep_next_recover_at);
    }

    /// <summary>For a game that starts anew in the same process.</summary>
    internal static void Reset() => Effects = new PushEffects();

    private static void Apply(in S_To_C_2001 push, ChangeInfoType flag, UserData user)
    {
        // Both steps work in place and accept null, so all that follows, from the popup to the
        // marking of new items, sees the same cleaned lists.
        FilterInvalidCsvItems(push.item, "item");
        FilterInvalidCsvItems(push.extra_item, "extra_item");
        CombineItem(push.item);
        CombineItem(push.extra_item);
        switch (flag)
        {
            case ChangeInfoType.GetReward:
                if (!TryShowRewardPopupAfterGrowthPack(push))
                {
                    Effects.NotifyRewardPopupSkipped();
                }
                CurrencyFlyManager.Instance?.PrepareFromChangeInfo(push.change);
                RefreshUserData(push, user);
                break;
            case ChangeInfoType.PayResponse:
                // Asked before loading is ended, because ComLoading is itself one of the screens
                // that count. Ending it first could turn the answer to false and replace the
                // reward popup with the toast.
                if (IsPaidGoodsScreenShown)
                {
                    EventManager.sendEvent(EventName.System_ForceExitLoading, PaymentWaiting);
                    TryShowRewardPopupAfterGrowthPack(push);
                    CurrencyFlyManager.Instance?.PrepareFromChangeInfo(push.change);
                }
                else
                {
                    // Paid earlier and only now delivered.
                    UiToast.ShowText(CommonTextKeys.Bought);
                }
                RefreshUserData(push, user);
                break;
            case ChangeInfoType.PayError:
                EventManager.sendEvent(EventName.System_ForceExitLoading, PaymentWaiting);
                UiToast.ShowText(CommonTextKeys.PaymentFailed);
                Effects.RefreshPurchaseLimits();
                break;
            case ChangeInfoType.GetShardAndEquip:
                TryShowRewardPopupAfterGrowthPack(push);
                break;
        }
        // Runs for every flag that gets here, also after RefreshUserData and for flags without a
        // case above.
        RefreshInfoNoItem(push.change, user);
        // A second test of the flag, so that the shop and the growth packs are refreshed only
        // after the changes of this push were passed on.
        if (flag == ChangeInfoType.PayResponse)
        {
            Effects.RefreshShopAfterCashPayment();
            Effects.RequestGrowthPacks();
        }
        InventoryManager.Instance.MarkUsableCurrencyItemsNew(push.item);
        InventoryManager.Instance.MarkUsableCurrencyItemsNew(push.extra_item);
    }

    /// <summary>True while a screen is open on which things are bought with money, or on which the player waits for that.</summary>
    private static bool IsPaidGoodsScreenShown => Array.Exists(
        [UiConfig.UiShop, UiConfig.UiOperaList, UiConfig.UiGrowthPackPop, UiConfig.UiGrowthPack, UiConfig.ComLoading], UiManager.Instance.IsUiValid);

    private static void HandleFlagOnlyPush(ChangeInfoType flag)
    {
        if (flag != ChangeInfoType.PayResponse)
        {
            return;
        }
        if (IsPaidGoodsScreenShown)
        {
            EventManager.sendEvent(EventName.System_ForceExitLoading, PaymentWaiting);
        }
        // No goods came, so no reward popup will follow. The wait that closing the offer may begin
        // is therefore released at once, whatever the call returns.
        Effects.ClosePurchasePopForReward();
        Effects.ReleasePurchaseRewardWait();
        Effects.RefreshShopAfterCashPayment();
        Effects.RequestGrowthPacks();
    }

    /// <summary>Two flags end the connection for good, whatever else the push brings and whoever is logged in.</summary>
    private static void HandleTerminalFlag(ChangeInfoType flag)
    {
        switch (flag)
        {
            case ChangeInfoType.KickedByOtherLogin:
                // The connection is ended before the notice appears, so this does not depend on
                // the player pressing the button.
                EndConnection(TerminalFailReason.KickedByOtherLogin);
                UiTips.ShowNotice(
                    Text(OpenedElsewhereKey), Text(CommonTextKeys.QuitGame), static () => EventManager.sendEvent(EventName.System_Exit_Game));
                break;
            case ChangeInfoType.Addiction:
                EndConnection(TerminalFailReason.Addiction);
                // Without a player the pattern does not match, so the tip is shown instead of a
                // new login.
                if (UserManager.Current is { State: 0 or 1 })
                {
                    // A guest can go on at once with his real name, for which the login asks. Grown-ups have no limit that could be over.
                    Effects.LogInAgain();
                }
                else
                {
                    ShowAddictionTips(CommonTextKeys.PlayTimeOver, isLast: true);
                }
                break;
        }
    }

    private static string Text(string key) => LocalizedUtil.Instance.StringHelper(key);

    private static void EndConnection(TerminalFailReason reason)
    {
        ZyLog.Log(LogModule.Sys, $"<color=yellow>[Net] ServerPush: {reason} terminal received -> notify SocketManager</color>");
        SocketManager.Instance.OnKickedByServer(reason);
    }

    private static void ShowAddictionTips(string textKey, bool isLast = false)
    {
        // A missing player passes this test too and sees the tip; only State 1 is left out. The
        // call for play time that is over never comes with State 1, so the exception matters for
        // the reminder to rest.
        if (UserManager.Current is not { State: 1 })
        {
            Effects.ShowAddictionTips(Text(textKey), isLast);
        }
    }

    /// <summary>The server writes the letters.</summary>
    private void OnLanguageChanged(LanguageType language)
    {
        if (UserManager.Current != null)
        {
            // The push has no content that MailHandler reads, so an empty one will do. The head of
            // each request carries the current language, which is how the server learns in which
            // one to write.
            MailHandler(default);
        }
    }

    private void MailHandler(S_To_C_2002 push) =>
        SocketManager.Instance.SendMsg(() => new C_To_S_1011(), static reply =>
        {
            // A question that is lost is answered with an empty record, whose ret is 0, so it ends
            // here like a refusal and the mail already held stays.
            if (reply.ret != 1)
            {
                return;
            }
            if (reply.email_list != null)
            {
                // The answer comes later than the question, so the player is looked up anew and
                // may be gone.
                UserManager.Current?.SetEmailData(reply.email_list);
            }
            else
            {
                ZyLog.LogWarning(LogModule.Net, "[ServerPush] Msg_GetMails success but email_list is null, keep local email data.");
            }
            Effects.CheckMailRedPoint();
        });

    private void AddictionHandler(S_To_C_2003 push) => ShowAddictionTips(RestYourEyesKey);

    private void QuestHandler(S_To_C_2004 push) => Effects.RequestQuests();

    /// <summary>
    /// Empty because the interface brings the bodies of its methods itself. They can be called only
    /// through the interface type, which is the type of Effects.
    /// </summary>
    private sealed class PushEffects : IPushEffects;
}
