/*
 * BootstrapSocketAndClientConfig opens a round of asking for the client config: it sends the
 * request on a live connection, or leaves that to OnConnect. A reply ends the round and calls
 * OnClientConfigReady; a lost request goes to OnClientConfigLost, which asks again or gives up.
 * OnClientConfigApplied then shows a failed forced update, asks for consent, or loads the game and
 * calls StartLogin. Connections made outside a round go on to a login in OnConnect instead.
 */
using MessageStruct;

namespace Game;

// From the first connection to the loading of the game: what the server expects of this client, and the player's consent.
public sealed partial class MyApplication
{
    /// <summary>The game is loaded and nothing stands against a login; so those after a lost connection go by themselves.</summary>
    private bool _clientConfigReadyForLogin;

    /// <summary>
    /// True while a round is open; OnConnect then sends the config request and no login.
    /// </summary>
    private bool _waitingForClientConfig;
    /// <summary>
    /// Keeps a second call, such as from OnConnect, from sending another request while one is out.
    /// </summary>
    private bool _clientConfigRequestInFlight;
    /// <summary>
    /// Requests sent in the present round. Bootstrap sets it to 0, so a retry by the player has its
    /// full number of tries.
    /// </summary>
    private int _clientConfigAttempts;
    /// <summary>
    /// Set at the first refusal, so that further ones do not start another round.
    /// </summary>
    private bool _loginVersionUpdateTriggered;

    /// <summary>The server turned the login down because this client is too old.</summary>
    public void HandleLoginVersionTooLow(string? info)
    {
        if (_loginVersionUpdateTriggered)
        {
            return;
        }
        _loginVersionUpdateTriggered = true;
        // Keeps OnConnect from logging in by itself with the client that was just refused.
        _clientConfigReadyForLogin = false;
        // Must come before the new round: ChannelManager then keeps ForceUpdate whatever the next
        // reply says, and OnClientConfigLost shows the update tip if none comes.
        ChannelManager.Instance.RequireForceUpdateFromLogin(info);
        LoginManager.Instance.ReturnToInitialLogin(preserveCredentials: true, reconnect: false);
        BootstrapSocketAndClientConfig();
    }

    private void BootstrapSocketAndClientConfig()
    {
        _waitingForClientConfig = true;
        _clientConfigRequestInFlight = false;
        _clientConfigAttempts = 0;
        if (SocketManager.Instance.State == NetState.Connected)
        {
            RequestClientConfig();
        }
        else if (SocketManager.Instance.State == NetState.Idle)
        {
            // In other states nothing is called; OnConnect sends the request once the connection
            // stands.
            SocketManager.Instance.TryConnect();
        }
    }

    private void RequestClientConfig()
    {
        if (!_waitingForClientConfig || _clientConfigRequestInFlight)
        {
            return;
        }
        _clientConfigRequestInFlight = true;
        _clientConfigAttempts++;
        ChannelManager.Instance.FetchClientConfig(() =>
        {
            // A reply that comes after the round has ended goes no further here, though
            // ChannelManager has already taken in its verdict.
            if (_waitingForClientConfig)
            {
                _waitingForClientConfig = false;
                _clientConfigRequestInFlight = false;
                OnClientConfigReady();
            }
        }, OnClientConfigLost);
    }

    private void OnConnect()
    {
        var login = LoginManager.Instance;
        // Read before the early returns, so that each connection uses up the suppression,
        // whichever branch it takes.
        var hasLoggedOut = login.ConsumeSuppressAutoLoginOnConnect();
        if (_waitingForClientConfig)
        {
            LoadingManager.Instance.HideProgressAndInfo();
            RequestClientConfig();
            return;
        }
        // Comes before the logout test, so a logout holds back only the automatic login and not
        // one that was already waiting.
        if (login.TrySendWaitingLogin())
        {
            return;
        }
        if (hasLoggedOut || login.IsLoggedOut)
        {
            ZyLog.Log(LogModule.Sys, "<color=yellow>[Net] OnConnect: suppress auto guest login after logout</color>");
            return;
        }
        if (_clientConfigReadyForLogin && UIPrivacyAgreement.IsGateOpen)
        {
            login.Login(LoginKind.StoredSession);
        }
    }

    private void OnClientConfigLost()
    {
        _clientConfigRequestInFlight = false;
        // The round stays open here, which is how OnConnect knows to send the request again.
        if (SocketManager.Instance.State != NetState.Connected)
        {
            // The next line asks anew.
            return;
        }
        // One silent repeat: after the first loss the count is 1 and it asks again; after the
        // second it is 2 and the round ends.
        if (_clientConfigAttempts <= 1)
        {
            RequestClientConfig();
            return;
        }
        _waitingForClientConfig = false;
        if (ChannelManager.Instance.ForceUpdate)
        {
            ShowForceUpdateTip();
        }
        else
        {
            LoadingManager.Instance.ShowConfigLoadFailed("1028 request timed out", BootstrapSocketAndClientConfig);
        }
    }

    private void OnClientConfigApplied()
    {
        // Tested before consent and loading, so neither starts without content the server demands.
        // The retry opens a whole new round.
        if (ChannelManager.Instance.ResourceUpdateRequired)
        {
            LoadingManager.Instance.OnLoadFailed(
                ChannelManager.Instance.ResourceUpdateInfo, "forced content update failed", BootstrapSocketAndClientConfig);
            return;
        }
        if (UIPrivacyAgreement.IsGateOpen)
        {
            // StartLogin is the load's callback, so no login goes out from here before tables,
            // texts and bundles are there.
            LoadingManager.Instance.Load(StartLogin);
        }
        else
        {
            UiManager.Instance.Show<UIPrivacyAgreement>(UiConfig.UiPrivacyAgreement);
        }
    }

    internal void StartLogin()
    {
        // Set before the login, so that if the line drops during it, OnConnect may log in again by
        // itself.
        _clientConfigReadyForLogin = true;
        SettingsManager.LoadSettings();
        LoginManager.Instance.Login(LoginKind.StoredSession);
    }
}
