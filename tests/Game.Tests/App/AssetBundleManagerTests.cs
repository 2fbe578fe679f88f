/*
 * Checks how `AssetBundleManager` loads labelled packs and finds sprites, sounds, templates and
 * texts in them. Before each test the constructor resets the static services, writes small packs
 * into a temporary folder and points `AssetPacks.Current` at it. Loading runs as a routine, so the
 * helpers `Run` and `LoadAsset` keep the services running until it has ended or called back. Log
 * lines are collected in `_log`, because several tests check that a miss is reported, or that it
 * is not.
 */
using System.Numerics;

namespace Game.Tests;

/// <summary>
/// The services are static, so test classes that use them share one collection, which keeps them
/// from running at the same time.
/// </summary>
[Collection(StaticServices.Name)]
public sealed class AssetBundleManagerTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("bundles-").FullName;
    private readonly List<string> _log = [];

    public AssetBundleManagerTests()
    {
        StaticServices.Reset();
        // Set after the reset and before anything is loaded, so that each test sees just its own
        // log lines.
        Log.Write = (_, text, _) => _log.Add(text);
        Write(AssetBundleName.Common, ["item_1001", "item_1001_2", "item_1003"], pack =>
        {
            pack.AddText("UiTips", """<Object><Object name="root" rect="0 0 10 10"/></Object>""", PackedText.Template);
            pack.AddSound("btnClick", [1, 2, 3], varies: false);
            pack.AddText("CsvItem", "ID");
        });
        Write(AssetBundleName.Battle, ["active_1"], _ => { });
        // The same name as in the common pack, so a test can tell by the instance which language's
        // picture it got.
        Write(AssetBundleName.Localized_FA_IR, ["item_1003"], _ => { });
        // The limits 10, 100 and 1000 decide which picture item 1001 gets for an amount.
        Write(AssetBundleName.CsvConfig, [], pack => pack.AddText("CsvCurrencyDisplay", "ID,Value\nint,int[]\n1001,\"[10,100,1000]\"\n"));
        AssetPacks.Current = new AssetPacks(_folder);
    }

    private static AssetBundleManager Manager => AssetBundleManager.Instance;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_label_loads_once_with_everything_in_it()
    {
        List<float> progress = [];
        LocalBundle? first = null;
        Run(Manager.LoadAssetBundle(AssetBundleName.Common, bundle => first = bundle, progress: progress.Add));
        Assert.Equal(1, progress[^1]);
        Assert.True(Manager.IsBundleLoaded(AssetBundleName.Common));

        Assert.NotNull(Manager.LoadLocalAsset<Template>(AssetBundleName.Common, "UiTips")!.Make(null).Find("root"));
        Assert.Equal([1, 2, 3], Manager.LoadLocalAsset<AudioClip>(AssetBundleName.Common, "btnClick")!.Samples.Arrived.ToArray());
        Assert.Equal("item_1001", Manager.GetItemSprite(1001)!.Name);
        // The template was packed as text too, but does not count as a `TextAsset`, so just one is
        // found.
        Assert.Equal("ID", first!.GetAllAsset().OfType<TextAsset>().Single().Text);
        Assert.Empty(_log);

        var again = false;
        // No waiting follows: for a loaded label the callback has to come within `StartRoutine`,
        // with the same bundle.
        Manager.StartRoutine(Manager.LoadAssetBundle(AssetBundleName.Common, bundle => again = ReferenceEquals(bundle, first)));
        Assert.True(again);
    }

    [Fact]
    public void A_label_that_cannot_be_read_ends_the_row_with_one_error()
    {
        File.WriteAllBytes(Path.Combine(_folder, "Audio.pack"), new byte[8]);
        // A new `AssetPacks` is made after the broken file has been written, so that the folder is
        // looked at with it inside.
        AssetPacks.Current = new AssetPacks(_folder);
        List<string> calls = [];
        Run(Manager.LoadAssetBundle([AssetBundleName.Common, AssetBundleName.Audio, AssetBundleName.Battle],
            bundles => calls.Add($"done {bundles?.Length}"), (done, total) => calls.Add($"{done} of {total}"), calls.Add));
        Assert.Equal(3, calls.Count);
        Assert.Equal("1 of 3", calls[0]);
        Assert.Contains("Audio", calls[1]);
        // The bundles are null after a failure, so no number follows the word.
        Assert.Equal("done ", calls[2]);
        Assert.False(Manager.IsBundleLoaded(AssetBundleName.Audio));
        // Battle comes after the broken label, so it was not loaded at all.
        Assert.False(Manager.IsBundleLoaded(AssetBundleName.Battle));
    }

    [Fact]
    public void An_asset_is_loaded_with_its_label_or_found_under_another_one()
    {
        // `LoadLocalAsset` loads nothing by itself: before its label is loaded it gives null and
        // logs one line.
        Assert.Null(Manager.LoadLocalAsset<Sprite>(AssetBundleName.Battle, "active_1"));
        Assert.Equal("[Bundle] Battle not loading", Assert.Single(_log));

        Assert.Equal("active_1", LoadAsset<Sprite>("active_1")?.Name);
        // The sound is in the common pack though Battle is asked for. Once found, it can also be
        // had directly under Battle.
        Assert.Equal("btnClick", LoadAsset<AudioClip>("btnClick")?.Name);
        Assert.NotNull(Manager.LoadLocalAsset<AudioClip>(AssetBundleName.Battle, "btnClick"));

        _log.Clear();
        Assert.Null(Manager.LoadLocalAsset<Sprite>(AssetBundleName.Battle, "nothing"));
        Assert.Equal(["[Bundle] There is no nothing in this Battle", "[Bundle] Battle is not find nothing"], _log);
    }

    [Fact]
    public void An_icon_follows_amount_and_language()
    {
        Run(Manager.LoadAssetBundle(AssetBundleName.Common));
        var complete = false;
        // The limits come from this table, so it must be loaded before an amount can choose a
        // picture.
        CsvConfigManager.Instance.Load(null, () => complete = true, null);
        StaticServices.RunUntil(() => complete);
        // Eleven is above the first limit of 10 and so takes the second picture.
        Assert.Equal("item_1001_2", Manager.GetItemSprite(1001, 11)!.Name);
        // There is no picture for the third amount.
        Assert.Equal("item_1001", Manager.GetItemSprite(1001, 101)!.Name);

        // Asking for a language too early must not keep it from being loaded.
        Assert.Null(Manager.GetLocalizedUISprite("FA_IR", "item_1003"));
        // Without the language loaded, the common picture is used.
        Assert.Equal("item_1003", Manager.GetItemSprite(1003)!.Name);
        LocalizedUtil.Instance.SwitchLanguage(LanguageType.FA_IR);
        StaticServices.RunUntil(() => LocalizedUtil.Instance.IsReady);
        var localized = Manager.GetLocalizedUISprite("FA_IR", "item_1003")!;
        // The localized picture goes before the common one of the same name, also when an amount
        // is given.
        Assert.Same(localized, Manager.GetItemSprite(1003, 5));

        _log.Clear();
        Assert.Null(Manager.GetRankInfoIcon(RankType.Stage));
        Assert.Null(Manager.GetAbilityRaritySelectedIcon(""));
        // Icons that do not exist give null without a log line, unlike a miss in `LoadLocalAsset`.
        Assert.Empty(_log);
    }

    /// <summary>
    /// A limit still belongs to the step below it: 10 gives the first picture and 11 the second.
    /// Zero gets the plain name, and so do missing limits and limits that start at zero or do not
    /// rise.
    /// </summary>
    [Theory]
    [InlineData(0, new[] { 10, 100 }, "item_1001")]
    [InlineData(1, new[] { 10, 100 }, "item_1001_1")]
    [InlineData(10, new[] { 10, 100 }, "item_1001_1")]
    [InlineData(11, new[] { 10, 100 }, "item_1001_2")]
    [InlineData(101, new[] { 10, 100 }, "item_1001_3")]
    [InlineData(5, new[] { 0, 5 }, "item_1001")]
    [InlineData(5, new[] { 10, 10 }, "item_1001")]
    [InlineData(5, null, "item_1001")]
    public void The_amount_chooses_the_icon(int count, int[]? thresholds, string name) =>
        Assert.Equal(name, CurrencyDisplaySpriteResolver.GetSpriteName(1001, count, thresholds));

    /// <summary>
    /// Below 1024 the bytes are written whole; from there on each unit is 1024 of the one before,
    /// with two decimals.
    /// </summary>
    [Theory]
    [InlineData(-1, "unknown")]
    [InlineData(1023, "1023B")]
    [InlineData(1024, "1.00KB")]
    [InlineData(1024 * 1024, "1.00MB")]
    public void Sizes_are_written_for_people(long bytes, string text) => Assert.Equal(text, AssetBundleManager.FormatBytes(bytes));

    private static T? LoadAsset<T>(string name)
        where T : class
    {
        T? found = null;
        // A flag of its own is needed because null is also a valid answer; waiting for `found`
        // would not end then.
        var called = false;
        Manager.LoadAsset<T>(AssetBundleName.Battle, name, asset =>
        {
            found = asset;
            called = true;
        });
        StaticServices.RunUntil(() => called);
        return found;
    }

    private static void Run(IEnumerator<Wait> steps)
    {
        var routine = Manager.StartRoutine(steps);
        // Returns when the routine has stopped, whether it succeeded or not, so callers must check
        // the result.
        StaticServices.RunUntil(() => !routine.IsRunning);
    }

    /// <summary>
    /// Writes a pack named after its label, with one page of 2 x 2 pixels at four bytes each. Its
    /// sprites all show the whole page, since tests tell them apart by name or instance.
    /// </summary>
    private void Write(AssetBundleName label, string[] sprites, Action<PackWriter> fill)
    {
        PackWriter pack = new();
        pack.AddTexture($"{label}_page", 2, 2, new byte[16]);
        foreach (var name in sprites)
        {
            pack.AddSprite(new PackDirectory.SpriteEntry(
                name, "", 0, new Vector4(0, 0, 1, 1), new Vector2(2), new Rect(0, 0, 1, 1), Vector2.Zero, Vector4.Zero));
        }
        fill(pack);
        pack.Write(Path.Combine(_folder, $"{label}.pack"));
    }
}
