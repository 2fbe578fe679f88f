using System.Text.Json;

namespace Game;

/// <summary>Says for each label where its assets are. Of several catalogs the first that knows a label counts.</summary>
public sealed class ContentCatalog(IReadOnlyDictionary<string, BundleLocation> bundles)
{
    private static readonly JsonSerializerOptions m_json =
        new(JsonSerializerDefaults.Web) { RespectNullableAnnotations = true, RespectRequiredConstructorParameters = true };

    /// <summary>The catalogs in use; the last one came with the program.</summary>
    public static List<ContentCatalog> Registered { get; } = [];

    public IReadOnlyDictionary<string, BundleLocation> Bundles => bundles;

    /// <summary>The packs beside the program, and those that content/builtin/ContentCatalog.json names on a server.</summary>
    public static ContentCatalog OfProgram()
    {
        var bundles = AssetPacks.Current.Labels.ToDictionary(label => label, label => new BundleLocation(label));
        if (BuiltInAssets.GetText("ContentCatalog.json") is { } text)
        {
            foreach ((var label, var location) in JsonSerializer.Deserialize<Dictionary<string, BundleLocation>>(text, m_json)!)
            {
                bundles[label] = location;
            }
        }
        return new ContentCatalog(bundles);
    }

    /// <summary>Null when no catalog knows the label.</summary>
    public static BundleLocation? Find(string label)
    {
        foreach (var catalog in Registered)
        {
            if (catalog.Bundles.TryGetValue(label, out var location))
            {
                return location;
            }
        }
        return null;
    }

    /// <summary>Reads {"HallMain": {"internalId": "HallMain.bundle", "bundleName": "hall", "hash": "..."}}. Addresses may be relative to the catalog's own.</summary>
    /// <exception cref="JsonException"/>
    public static ContentCatalog Read(string text, string address)
    {
        var bundles = JsonSerializer.Deserialize<Dictionary<string, BundleLocation?>>(text, m_json) ?? [];
        return new ContentCatalog(bundles.ToDictionary(
            bundle => bundle.Key,
            bundle => bundle.Value is { } location
                ? location with { InternalId = new Uri(new Uri(address), location.InternalId).AbsoluteUri }
                : throw new JsonException($"{bundle.Key} has no location.")));
    }
}
