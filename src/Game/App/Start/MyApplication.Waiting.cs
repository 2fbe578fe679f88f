namespace Game;

// What the player sees of the connection: the waiting screen when a reply takes its time, and the way back when it is gone.
public sealed partial class MyApplication
{
    private const float BusinessMessageWaitUiDelaySec = 1.5f;

    private int _businessPendingCount;

    /// <summary>0 when no request waits.</summary>
    private float _oldestBusinessPendingSendTime;

    /// <summary>The waiting screen is open because of this component; others may open it too.</summary>
    private bool _businessWaitUiShown;

    private UiWaitFor.WaitForType _businessWaitForType = UiWaitFor.WaitForType.Loading;

    /// <summary>While one revival screen is open, a lost connection is given one more chance.</summary>
    private bool _gameRevivalRecoveringFromFailed;

    private static bool IsGameRewardShowing => IsShown(UiConfig.UiGameReward);

    private static bool IsGameRevivalShowing => IsShown(UiConfig.UiGameRevival);

    /// <summary>The battle goes on without the server and tells its outcome later. To be revived, the player needs the server.</summary>
    private static bool IsBattleNetworkSilent => !IsGameRevivalShowing && GameManager.Peek is { m_isBattleNetworkSilent: true };

    public void ShowBusinessWaitUi(UiWaitFor.WaitForType waitForType)
    {
        if (!IsBattleNetworkSilent)
        {
            ShowNetworkWaitUi(waitForType);
        }
    }

    public void ShowReconnectWaitUi() => ShowNetworkWaitUi(UiWaitFor.WaitForType.Reconnect);

    /// <summary>The line does not come back by itself. With the next one everything goes on where it was.</summary>
    public static void ShowConnectionLost() => OfferAgain(LocalizedUtil.Instance.StringHelper(CommonTextKeys.ConnectionLost), ConnectAgain);

    private static void ConnectAgain()
    {
        if (SocketManager.Instance.State == NetState.Connected)
        {
            // It stands, but what matters got no answer on it.
            SocketManager.Instance.GoReconnect("the player tries again");
        }
        else
        {
            SocketManager.Instance.TryRecoverFromFailed();
        }
    }

    private static bool IsShown(UiConfigStruct screen) => UiManager.Instance.IsUiValid(screen);

    private void UpdateBusinessWaitUi()
    {
        if (!IsGameRevivalShowing)
        {
            _gameRevivalRecoveringFromFailed = false;
        }
        else if (SocketManager.Instance.State == NetState.Failed)
        {
            // The line may have been lost while nobody wanted to hear of it.
            TryRecoverGameRevivalFromFailed();
        }
        if (IsBattleNetworkSilent)
        {
            HideBusinessWaitUi();
            return;
        }
        switch (SocketManager.Instance.State)
        {
            case NetState.Reconnecting:
                // Also at the end of a battle that went on without it.
                ShowReconnectWaitUi();
                return;
            case NetState.Connecting:
                // Only those who have asked for something already are waiting.
                return;
        }
        if (_businessPendingCount <= 0 || _oldestBusinessPendingSendTime <= 0)
        {
            HideBusinessWaitUi();
        }
        else if (Clock.RealTime - _oldestBusinessPendingSendTime >= BusinessMessageWaitUiDelaySec)
        {
            ShowNetworkWaitUi(_businessWaitForType);
        }
    }

    private void OnBusinessPendingChanged(int pendingCount, float oldestSendTime)
    {
        _businessPendingCount = pendingCount;
        _oldestBusinessPendingSendTime = oldestSendTime;
        if (pendingCount <= 0)
        {
            _businessWaitForType = UiWaitFor.WaitForType.Loading;
            HideBusinessWaitUi();
            return;
        }
        _businessWaitForType = SocketManager.Instance.GetCurrentBusinessWaitForType();
        if (_businessWaitUiShown)
        {
            ApplyBusinessWaitUiContent();
        }
    }

    private void OnBusinessMessageSoftTimeout(int funcID, UiWaitFor.WaitForType waitForType) => ShowBusinessWaitUi(waitForType);

    private void OnBusinessMessageTimeout(int funcID)
    {
        // The loading screen has words of its own.
        if (!IsBattleNetworkSilent && !_waitingForClientConfig)
        {
            UiToast.ShowText(CommonTextKeys.GeneralError);
        }
    }

    private static void OnLateAnswer(int funcID)
    {
        if (UserManager.Current != null)
        {
            UserManager.ReadAnew();
        }
    }

    private void OnDisconnect(NetState state, TerminalFailReason reason, int retry, int maxRetry)
    {
        ZyLog.Log(LogModule.Sys, $"<color=yellow>[Net] MyApplication.OnDisconnect state={state} reason={reason} retry={retry}/{maxRetry}</color>");
        if (IsBattleNetworkSilent)
        {
            HideBusinessWaitUi();
            HideWaitScreen();
            return;
        }
        switch (state)
        {
            case NetState.Connecting or NetState.Reconnecting:
                ShowReconnectWaitUi();
                break;
            case NetState.Failed when IsGameRevivalShowing && TryRecoverGameRevivalFromFailed():
                break;
            case NetState.Failed:
                HideWaitScreen();
                // The other reasons have screens of their own.
                if (reason is not (TerminalFailReason.KickedByOtherLogin or TerminalFailReason.Addiction))
                {
                    ShowConnectionLost();
                }
                break;
        }
    }

    // Reconnecting reports itself, which opens the waiting screen.
    private bool TryRecoverGameRevivalFromFailed()
    {
        if (_gameRevivalRecoveringFromFailed)
        {
            return false;
        }
        _gameRevivalRecoveringFromFailed = true;
        return SocketManager.Instance.TryRecoverFromFailed();
    }

    private void ShowNetworkWaitUi(UiWaitFor.WaitForType waitForType)
    {
        var screens = UiManager.Instance;
        _businessWaitForType = waitForType;
        if (_businessWaitUiShown)
        {
            ApplyBusinessWaitUiContent();
            return;
        }
        if (screens.IsUiValid(UiConfig.UiWaitFor))
        {
            return;
        }
        _businessWaitUiShown = true;
        screens.Show<UiWaitFor>(UiConfig.UiWaitFor, _ =>
        {
            if (_businessWaitUiShown)
            {
                ApplyBusinessWaitUiContent();
            }
            else
            {
                // The reply came while the screen was being loaded.
                screens.Hide(UiConfig.UiWaitFor);
            }
        });
    }

    private void ApplyBusinessWaitUiContent()
    {
        if (UiManager.Instance.GetUi(UiConfig.UiWaitFor) is UiWaitFor screen && screen.IsValid())
        {
            screen.SetContent(_businessWaitForType);
            screen.SetSafeTime(0);
        }
    }

    private static void HideWaitScreen() => UiManager.Instance.HideIfOpen(UiConfig.UiWaitFor);

    private void HideBusinessWaitUi()
    {
        if (_businessWaitUiShown)
        {
            _businessWaitUiShown = false;
            _businessWaitForType = UiWaitFor.WaitForType.Loading;
            HideWaitScreen();
        }
    }
}
