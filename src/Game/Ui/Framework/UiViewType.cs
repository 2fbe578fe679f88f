namespace Game;

/// <summary>The layers of screens, from the back to the front.</summary>
public enum UiViewType
{
    Effect = 0,
    Window = 1,
    WindowTop = 2,
    Pop = 3,
    UiEffect = 4,
    Systeam = 5,
}
