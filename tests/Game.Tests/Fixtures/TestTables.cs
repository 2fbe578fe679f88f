namespace Game.Tests;

/// <summary>Gives a test its own configuration tables.</summary>
internal static class TestTables
{
    /// <param name="tables">The first two lines of each text name the columns and their types.</param>
    public static void Load(params ReadOnlySpan<(string Name, string Text)> tables)
    {
        LocalBundle bundle = new(AssetBundleName.CsvConfig);
        foreach ((var name, var text) in tables)
        {
            bundle.SetAsset(new TextAsset(name, text));
        }
        Assert.True(CsvConfigManager.TryLoadCsvBundle(AssetBundleName.CsvConfig, bundle, null, null));
    }
}
