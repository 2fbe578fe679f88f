namespace Game;

/// <summary>Opens what the buttons of the hall and its menu lead to. Where the screen is still to come, the player is told so.</summary>
public static class HallScreens
{
    private const string NotOpenYetKey = "2a677b8e-0817-4859-8b4a-e4db6d5594cd";

    /// <param name="opened">Gets the screen once it is shown.</param>
    public static void Open(UiConfigStruct screen, Action<UiBase>? opened = null)
    {
        if (IsThere(screen))
        {
            UiManager.Instance!.Show<UiBase>(screen, shown => opened?.Invoke(shown!));
        }
        else
        {
            TellNotOpenYet();
        }
    }

    /// <summary>A template whose behaviour is still missing does not count.</summary>
    public static bool IsThere(UiConfigStruct screen) =>
        UiManager.Instance!.HasUi(screen) || AssetPacks.Current.Find<Template>(screen.name)?.Prototype.Get<UiBase>() != null;

    public static void TellNotOpenYet() => UiToast.ShowText(NotOpenYetKey);
}
