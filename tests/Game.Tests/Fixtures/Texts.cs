namespace Game.Tests;

/// <summary>Gives a test its own texts.</summary>
internal static class Texts
{
    /// <param name="rows">Each is "key,simplified,traditional,English,Persian".</param>
    public static void Add<T>(params string[] rows)
        where T : LocalizedRow
    {
        IEnumerable<string> lines = ["Guid,ZH_CN,ZH_TW,EN_US,FA_IR", "string,string,string,string,string", .. rows];
        TestTables.Load((typeof(T).Name, string.Join('\n', lines)));
    }

    /// <summary>Every language has a label without pictures.</summary>
    public static void AddPictureLabels()
    {
        foreach (var language in Enum.GetValues<LanguageType>())
        {
            AssetBundleManager.Instance.GetLocalBundle(Enum.Parse<AssetBundleName>($"Localized_{language}"));
        }
    }
}
