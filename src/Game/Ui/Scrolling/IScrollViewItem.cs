namespace Game;

/// <summary>The view of one record in a long list.</summary>
public interface IScrollViewItem<TData>
{
    /// <summary>Shows the record that the view stands for from now on.</summary>
    void ItemDataRefresh(TData data);
}
