namespace Game;

/// <summary>Opens and closes the login screen for everybody else.</summary>
public static class LoginUiHelper
{
    /// <summary>Two channels want no more than a guest, and a Google account beside him.</summary>
    public static UiConfigStruct CurrentUiConfig =>
        ClientEnv.GetChannelName().ToLowerInvariant() is "google" or "pub" ? UiConfig.UiLoginPlatform : UiConfig.UiLogin;

    public static void ShowLoginPanel() => UiManager.Instance.Show<UiLoginBase>(CurrentUiConfig, static screen => screen.ShowLoginType());

    public static bool IsLoginUiValid() => UiManager.Instance.IsUiValid(CurrentUiConfig);

    public static void HideLoginPanel() => UiManager.Instance.Hide(CurrentUiConfig);
}
