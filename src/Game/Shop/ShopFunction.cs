namespace Game;

/// <summary>One tab on a page of the shop.</summary>
[AuthoredRecord]
public sealed class ShopFunction
{
    /// <summary>Shown on the tab that is chosen or pressed.</summary>
    public SceneObject selectedImg;

    /// <summary>The tab's button.</summary>
    public SceneObject unselectBtn;

    /// <summary>What the tab shows.</summary>
    public SceneObject selectedTrans;

    /// <summary>Fills it, each time the tab is chosen.</summary>
    [Runtime] public Action? funcUpdate;
}
