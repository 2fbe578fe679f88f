namespace ContentBuilder;

/// <summary>Finds places on pages, row by row. A copy can try out whether things fit.</summary>
internal struct Shelves
{
    /// <summary>
    /// Pages are also drawn from copies of a quarter of their size: places begin on whole pixels of those, and between two
    /// pictures one of them stays empty.
    /// </summary>
    public const int Gap = 4;

    private int _x;
    private int _y;
    private int _rowHeight;

    public int Page { get; private set; }

    public (int Page, int X, int Y) Add(int width, int height)
    {
        if (_x + width > Texture.PageSize)
        {
            StartRow();
        }
        if (_y + height > Texture.PageSize)
        {
            StartPage();
        }
        var place = (Page, _x, _y);
        _x = NextPlace(_x + width);
        _rowHeight = Math.Max(_rowHeight, height);
        return place;
    }

    public void StartRow()
    {
        _x = 0;
        _y = _rowHeight == 0 ? _y : NextPlace(_y + _rowHeight);
        _rowHeight = 0;
    }

    public void StartPage()
    {
        Page++;
        _x = 0;
        _y = 0;
        _rowHeight = 0;
    }

    /// <summary>Where the next picture may begin after one that ends here.</summary>
    public static int NextPlace(int end) => (end + Gap + Gap - 1) / Gap * Gap;
}
