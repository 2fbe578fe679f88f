namespace Game;

/// <summary>What the framework knows of a screen before it is loaded.</summary>
public readonly record struct UiConfigStruct
{
    /// <summary>The template's name in its bundle, and the name that screens are told apart by.</summary>
    public readonly string name;

    public readonly UiViewType type;

    /// <summary>How the screen appears when the caller does not say.</summary>
    public readonly UiActionType actionType;

    /// <summary>The screen makes room for a later one of its layer and comes back after it.</summary>
    public readonly bool canLostFocus;

    /// <summary>How far a popup grows beyond its size while it appears.</summary>
    public readonly float popOvershootScale;

    public readonly AssetBundleName bundleName;

    public UiConfigStruct(string name, AssetBundleName bundleName, UiViewType type, UiActionType actionType = UiActionType.Empty,
        bool canLostFocus = true, float popOvershootScale = 1.05f)
    {
        this.name = name;
        this.bundleName = bundleName;
        this.type = type;
        this.actionType = actionType;
        this.canLostFocus = canLostFocus;
        this.popOvershootScale = popOvershootScale;
    }
}
