/*
 * Tests the updater that picks a content catalog from a server, and the loading of the enciphered
 * packs the catalog names. A loopback server serves the pages in _pages and notes each requested
 * path in _asked, so a test can tell a download from a cache hit. Publish puts a pack, its catalog
 * and the catalog's hash on the server; Check and LoadHallText drive the asynchronous work to its
 * end. Start acts as a restart of the game: services are reset, but _files lives on.
 */
using System.Security.Cryptography;
using System.Text;
using Engine.Tests;
using MessageStruct;

namespace Game.Tests;

/// <summary>Content that lies on a server: the choice of the catalog, and the packs it names.</summary>
[Collection(StaticServices.Name)]
public sealed class RemoteContentTests : IDisposable
{
    private readonly LoopbackServer _server = new();
    private readonly Dictionary<string, byte[]> _pages = [];
    private readonly List<string> _asked = [];
    private readonly MemoryFiles _files = new();

    public RemoteContentTests()
    {
        _server.OnRequest = async context =>
        {
            // Paths are kept without the leading slash, and with their query if there is one, to
            // match the keys of _pages.
            var path = context.Request.RawUrl![1..];
            _asked.Add(path);
            if (!_pages.TryGetValue(path, out var page))
            {
                context.Response.StatusCode = 404;
                return;
            }
            context.Response.ContentLength64 = page.Length;
            await context.Response.OutputStream.WriteAsync(page);
        };
        Start();
    }

    private string Root => $"http://127.0.0.1:{_server.Port}/";

    public void Dispose() => _server.Dispose();

    // The shipped catalog needs the server for one label, so newer catalogs matter.
    private void Start()
    {
        StaticServices.Reset();
        // Must follow the reset and reuse the same _files, or a second Start would find nothing of
        // what the first run kept.
        Storage.Open(_files);
        ContentCatalog.Registered.Add(new ContentCatalog(
            new Dictionary<string, BundleLocation> { ["HallMain"] = new(Root + "old"), ["Common"] = new("Common") }));
    }

    private static AddressablesCatalogUpdater.Result Check(string? url)
    {
        AddressablesCatalogUpdater.Result? result = null;
        AddressablesCatalogUpdater.Instance.CheckAndLoad(new ResourcesUpdateInfo { target_bundle_url = url }, found => result = found);
        // The callback may come only after several turns of the loop, so the loop is run until a
        // result exists.
        StaticServices.RunUntil(() => result != null);
        return result!.Value;
    }

    private static string? LoadHallText()
    {
        (string? Text, bool Done) answer = default;
        // Done is kept apart from Text because null is a valid outcome: the bundle or the asset
        // could not be had.
        var manager = AssetBundleManager.Instance;
        manager.StartRoutine(manager.LoadAssetBundle(
            AssetBundleName.HallMain, bundle => answer = (bundle?.GetAsset<TextAsset>("greeting")?.Text, true)));
        StaticServices.RunUntil(() => answer.Done);
        return answer.Text;
    }

    private void Publish(string greeting)
    {
        PackWriter pack = new();
        pack.AddText("greeting", greeting);
        var file = Path.GetTempFileName();
        pack.Write(file);
        var enciphered = BrixLib.Encrypt(File.ReadAllBytes(file));
        File.Delete(file);
        _pages["hall.bundle"] = enciphered;
        // The hash covers the enciphered bytes, as they travel and are served, not the plain pack.
        var hash = Convert.ToHexString(SHA256.HashData(enciphered));
        // Three dollar signs make the triple braces the only placeholder, so the doubled braces
        // that close the JSON stay text. The pack's address is relative, and the request arrives
        // as hall.bundle beside the catalog.
        var catalog = $$$"""{"HallMain": {"internalId": "hall.bundle", "bundleName": "hall", "hash": "{{{hash}}}"}}""";
        _pages["catalog_2.1.json"] = Encoding.UTF8.GetBytes(catalog);
        // The line break at the end must not count as part of the hash.
        _pages["catalog_2.1.hash"] = Encoding.UTF8.GetBytes($"{hash[..8]}\n");
    }

    [Fact]
    public void A_newer_catalog_wins_and_its_packs_are_fetched_once()
    {
        Publish("hello");
        Assert.Equal((true, true, false, "2.1"), Outcome(Check(Root + "catalog_2.1.hash")));
        // The address with .json leads to the same catalog as the one with .hash, so the second
        // check in the same run is skipped.
        Assert.Equal((true, false, true, "2.1"), Outcome(Check(Root + "catalog_2.1.json")));
        Assert.Equal("hello", LoadHallText());

        // After the restart the shipped version is current again. The check then brings back
        // version 2.1 but reports neither an update nor a skip, and the pack comes from the kept
        // files: hall.bundle was asked for once in both runs.
        Start();
        Assert.Equal("1.4.4", ResourceVersionInfo.CurrentBundleVersion);
        Assert.Equal((true, false, false, "2.1"), Outcome(Check(Root + "catalog_2.1.json")));
        Assert.Equal("hello", LoadHallText());
        Assert.Single(_asked, "hall.bundle");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Damaged_packs_are_never_kept(bool damagedOnDisk)
    {
        Publish("hello");
        var good = _pages["hall.bundle"];
        // Flipping all bits keeps the length, so only a look at the content can reveal the damage.
        byte[] bad = [.. good.Select(part => (byte)~part)];
        Check(Root + "catalog_2.1.json");
        if (damagedOnDisk)
        {
            // Placed under the very name the provider looks up, so the load meets the bad file
            // first and has to fetch the good one.
            _files.WriteBytes(XorEncryptedAssetBundleProvider.GetCacheName(ContentCatalog.Find("HallMain")!), bad);
        }
        else
        {
            _pages["hall.bundle"] = bad;
            // The failed load must leave neither a bad file nor a lasting failure behind, or the
            // second try would not succeed.
            Assert.Null(LoadHallText());
            _pages["hall.bundle"] = good;
        }
        Assert.Equal("hello", LoadHallText());
    }

    /// <summary>
    /// Each row fails one stage later or in another way: the scheme of the address, the fetch of
    /// the hash, a hash of mere white space, broken JSON, and valid JSON with a null entry.
    /// </summary>
    [Theory]
    [InlineData("ftp://there/catalog.json", "Invalid catalog url: ftp://there/catalog.json")]
    [InlineData("nowhere.json", "hash could not be fetched: 404")]
    [InlineData("blank.json", "hash is empty")]
    [InlineData("nonsense.json", "could not be loaded")]
    [InlineData("hollow.json", "could not be loaded")]
    public void A_catalog_that_cannot_be_had_changes_nothing(string url, string error)
    {
        _pages["blank.hash"] = " \n"u8.ToArray();
        _pages["nonsense.hash"] = "1"u8.ToArray();
        _pages["nonsense.json"] = "[1"u8.ToArray();
        _pages["hollow.hash"] = "1"u8.ToArray();
        _pages["hollow.json"] = """{"HallMain": null}"""u8.ToArray();
        var result = Check(url.Contains("://") ? url : Root + url);
        Assert.False(result.Success);
        Assert.Contains(error, result.Error);
        Assert.Single(ContentCatalog.Registered);
        Assert.Equal("", Storage.Preferences.GetString(AddressablesCatalogUpdater.BuildHashPrefsKey(Root + url)));
    }

    [Fact]
    public void Nothing_is_asked_for_when_all_content_is_here()
    {
        // With no location on a server, a newer catalog could not matter, so the check ends before
        // any request.
        ContentCatalog.Registered[0] = new ContentCatalog(new Dictionary<string, BundleLocation> { ["Common"] = new("Common") });
        Assert.True(Check(Root + "catalog.json").Skipped);
        Assert.Empty(_asked);
    }

    /// <summary>
    /// Outer spaces go, the query and the case of the ending stay. The version is what follows
    /// "catalog_" in the file name, in any case and unescaped: b%20c becomes "b c". A null address
    /// becomes an empty one.
    /// </summary>
    [Theory]
    [InlineData(" https://a/catalog_2.1.hash?t=5 ", "https://a/catalog_2.1.json?t=5", "https://a/catalog_2.1.hash?t=5", "2.1")]
    [InlineData("https://a/Catalog_b%20c.JSON", "https://a/Catalog_b%20c.JSON", "https://a/Catalog_b%20c.hash", "b c")]
    [InlineData("https://a/catalog.json", "https://a/catalog.json", "https://a/catalog.hash", "")]
    [InlineData(null, "", ".hash", "")]
    public void Addresses_follow_from_each_other(string? given, string catalog, string hash, string version)
    {
        var url = AddressablesCatalogUpdater.NormalizeCatalogUrl(given);
        Assert.Equal(
            (catalog, hash, version),
            (url, AddressablesCatalogUpdater.ResolveHashUrl(default, url), AddressablesCatalogUpdater.ResolveBundleVersion(default, url)));
    }

    /// <summary>
    /// The hash is part of the names of cached packs, so another result would leave packs already
    /// on disk unfound. The slash in the bundle name a/b becomes an underscore.
    /// </summary>
    [Theory]
    [InlineData("", "811c9dc5")]
    [InlineData("abc", "1a47e90b")]
    public void Names_of_kept_things_stay_the_same(string text, string hash)
    {
        Assert.Equal(hash, AddressablesCatalogUpdater.StableHash(text));
        Assert.EndsWith($"/brixv1_a_b_{hash}.bundle", XorEncryptedAssetBundleProvider.GetCacheName(new BundleLocation(text, "a/b")));
    }

    private static (bool, bool, bool, string) Outcome(AddressablesCatalogUpdater.Result result) =>
        (result.Success, result.Updated, result.Skipped, result.BundleVersion);
}
