namespace Game;

/// <summary>The bar at the top with the player and what he owns.</summary>
public sealed class ComTop : Component
{
    /// <summary>A slot for each <see cref="TopBarType"/>, at its number.</summary>
    [Authored] private List<ComTopItem> m_topitemlist = [];

    public enum TopBarType
    {
        UserInfo = 0,
        RedDiamond = 1,
        BlueDiamond = 2,
        OtherCurrency = 3,
    }

    /// <summary>The bar that the player sees now; one that shows a currency is preferred.</summary>
    public static ComTop? FindActive()
    {
        List<ComTop> bars = World.Current.FindAll<ComTop>();
        bars.RemoveAll(bar => !bar.Object.IsActive);
        return bars.Find(bar => (bar.GetFlyTarget(TopBarType.BlueDiamond) ?? bar.GetFlyTarget(TopBarType.RedDiamond)
            ?? bar.GetFlyTarget(TopBarType.UserInfo)) != null) ?? bars.FirstOrDefault();
    }

    public ComTopItem? GetItem(TopBarType type) => m_topitemlist.ElementAtOrDefault((int)type);

    /// <summary>Null while the slot is hidden.</summary>
    public Box? GetFlyTarget(TopBarType type) => GetItem(type) is { Object.IsActive: true } slot ? slot.GetFlyTargetRect() : null;
}
