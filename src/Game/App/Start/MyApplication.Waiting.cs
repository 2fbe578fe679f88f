namespace Game;

// What the player sees of the connection: the waiting screen when a reply takes its time, and the end of the game when it is gone.
public sealed partial class MyApplication
{
    private const float BusinessMessageWaitUiDelaySec = 1.5f;

    private int _businessPendingCount;

    /// <summary>0 when no request waits.</summary>
    private float _oldestBusinessPendingSendTime;

    /// <summary>The waiting screen is open because of this component; others may open it too.</summary>
    private bool _businessWaitUiShown;

    private UiWaitFor.WaitForType _businessWaitForType = UiWaitFor.WaitForType.Loading;

    public void ShowBusinessWaitUi(UiWaitFor.WaitForType waitForType) => ShowNetworkWaitUi(waitForType);

    public void ShowReconnectWaitUi() => ShowNetworkWaitUi(UiWaitFor.WaitForType.Reconnect);

    private void UpdateBusinessWaitUi()
    {
        if (SocketManager.Instance.State is NetState.Connecting or NetState.Reconnecting)
        {
            // The waiting screen tells of the lost line until there is another one.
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

    private void OnBusinessMessageSoftTimeout(int funcID, UiWaitFor.WaitForType waitForType) => ShowNetworkWaitUi(waitForType);

    private void OnBusinessMessageTimeout(int funcID)
    {
        if (funcID == ClientConfigId && _waitingForClientConfig)
        {
            OnClientConfigTimeout();
        }
        else
        {
            ShowToast("22b42771-90b5-4acb-9b68-9629545d24f5");
        }
    }

    private void OnDisconnect(NetState state, TerminalFailReason reason, int retry, int maxRetry)
    {
        ZyLog.Log(LogModule.Sys, $"<color=yellow>[Net] MyApplication.OnDisconnect state={state} reason={reason} retry={retry}/{maxRetry}</color>");
        if (_waitingForClientConfig)
        {
            _clientConfigRequestInFlight = false;
        }
        switch (state)
        {
            case NetState.Connecting or NetState.Reconnecting:
                ShowReconnectWaitUi();
                break;
            case NetState.Failed:
                UiManager.Instance?.Hide(UiConfig.UiWaitFor);
                // The other reasons have screens of their own.
                if (reason is not (TerminalFailReason.KickedByOtherLogin or TerminalFailReason.Addiction))
                {
                    ShowTips("798ab482-9c77-4f1a-bee7-272d9b7f175c", ConfirmQuitKey, ExitGame);
                }
                break;
        }
    }

    private void ShowNetworkWaitUi(UiWaitFor.WaitForType waitForType)
    {
        if (UiManager.Instance is not { } screens)
        {
            return;
        }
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
        if (UiManager.Instance?.GetUi(UiConfig.UiWaitFor) is UiWaitFor screen && screen.IsValid())
        {
            screen.SetContent(_businessWaitForType);
            screen.SetSafeTime(0);
        }
    }

    private void HideBusinessWaitUi()
    {
        if (_businessWaitUiShown)
        {
            _businessWaitUiShown = false;
            _businessWaitForType = UiWaitFor.WaitForType.Loading;
            UiManager.Instance?.Hide(UiConfig.UiWaitFor);
        }
    }
}
