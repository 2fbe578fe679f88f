namespace Game;

/// <summary>The login screen.</summary>
public sealed class UiLogin : UiBase
{
    public void ShowLoginType()
    {
    }
}
