namespace Game.Tests.Localization;

/// <summary>Gives a test its own texts, in packs that count as loaded.</summary>
internal static class Texts
{
    /// <param name="rows">Each is "key,simplified,traditional,English,Persian".</param>
    public static void Add<T>(params string[] rows)
        where T : LocalizedRow
    {
        LocalBundle bundle = new(AssetBundleName.Localized_Table);
        IEnumerable<string> lines = ["Guid,ZH_CN,ZH_TW,EN_US,FA_IR", "string,string,string,string,string", .. rows];
        bundle.SetAsset(new TextAsset(typeof(T).Name, string.Join('\n', lines)));
        Assert.True(CsvConfigManager.TryLoadCsvBundle(AssetBundleName.Localized_Table, bundle, null, null));
    }

    /// <summary>Every language has a label without pictures.</summary>
    public static void AddPictureLabels()
    {
        foreach (LanguageType language in Enum.GetValues<LanguageType>())
        {
            AssetBundleManager.Instance.GetLocalBundle(Enum.Parse<AssetBundleName>($"Localized_{language}"));
        }
    }
}
