namespace Game;

/// <summary>A login screen with two ways only: as a guest, or with the player's Google account.</summary>
public sealed class UiLoginPlatform : UiLoginBase
{
    [Authored] private SceneObject btnGoogle;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        ShowLoginType();
        ButtonEvent.Get(btnVisitor).OnClick(LogInAsGuest);
        ButtonEvent.Get(btnGoogle).OnClick(SignIn);
    }

    /// <summary>Where there is no Google the guest's button has the row to itself.</summary>
    public override void ShowLoginType()
    {
        base.ShowLoginType();
        btnVisitor.SetActive(true);
        btnGoogle.SetActive(!ClientEnv.GetChannelName().Equals("pub", StringComparison.OrdinalIgnoreCase));
    }

    protected override void OnSignedIn(LoginResult result)
    {
        if (result.Success)
        {
            if (!LoginManager.Instance.LoginWithNativeResult(result))
            {
                ZyLog.LogWarning(LogModule.Sys, $"[UiLoginPlatform] Invalid native login result: {result.Provider}");
            }
        }
        else if (result.UserCancelled)
        {
            ZyLog.Log(LogModule.Sys, "[UiLoginPlatform] Google SignIn cancelled by user.", "yellow");
        }
        else
        {
            ZyLog.LogWarning(LogModule.Sys, "[UiLoginPlatform] Google SignIn failed: " + result.ErrorMessage);
        }
    }
}
