namespace Game;

/// <summary>Opens and closes the login screen for everybody else.</summary>
public static class LoginUiHelper
{
    public static UiConfigStruct CurrentUiConfig => UiConfig.UiLogin;

    public static void ShowLoginPanel() => UiManager.Instance?.Show<UiLogin>(CurrentUiConfig, static screen => screen?.ShowLoginType());

    public static bool IsLoginUiValid() => UiManager.Instance is { } screens && screens.IsUiValid(CurrentUiConfig);

    public static void HideLoginPanel() => UiManager.Instance?.Hide(CurrentUiConfig);
}
