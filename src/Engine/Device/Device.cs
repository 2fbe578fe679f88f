using System.Globalization;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The machine the game runs on.</summary>
public static class Device
{
    private const string IdName = "device";

    /// <summary>Set by the program that has a window; without one nothing happens.</summary>
    public static IShell? Shell { get; set; }

    /// <summary>How the player's system writes numbers and dates.</summary>
    public static CultureInfo Culture { get; private set; } = CultureInfo.InvariantCulture;

    /// <summary>The language that the player's system speaks.</summary>
    public static CultureInfo Language { get; private set; } = CultureInfo.InvariantCulture;

    /// <summary>Windows, Linux or OSX.</summary>
    public static string Platform { get; } = RuntimeInformation.RuntimeIdentifier.Split('-')[0] switch
    {
        "win" => "Windows",
        "osx" => "OSX",
        _ => "Linux",
    };

    /// <summary>The operating system with its version.</summary>
    public static string System => RuntimeInformation.OSDescription;

    /// <summary>What kind of machine it is. It tells nothing about whose.</summary>
    public static string Model { get; } = $"{RuntimeInformation.OSArchitecture} PC";

    /// <summary>
    /// Called first of all by the program: remembers the player's culture, and from then on numbers are written the same everywhere.
    /// </summary>
    public static void LeaveCulture()
    {
        Culture = CultureInfo.CurrentCulture;
        Language = CultureInfo.CurrentUICulture;
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
    }

    /// <summary>False for a new installation, and for one whose secrets are lost.</summary>
    public static bool HasId => Storage.Secrets.Get(IdName) is not null;

    /// <summary>Stays the same for this installation. Guests log in with it, so it is kept like a password.</summary>
    public static string Id
    {
        get
        {
            if (Storage.Secrets.Get(IdName) is { } stored)
            {
                return stored;
            }
            var made = Guid.NewGuid().ToString("N");
            Storage.Secrets.Set(IdName, made);
            return made;
        }
        set => Storage.Secrets.Set(IdName, value);
    }

    /// <summary>The text in the player's clipboard; empty without one.</summary>
    public static string CopiedText => Shell?.CopiedText ?? "";

    public static void CopyText(string text) => Shell?.CopyText(text);

    /// <summary>
    /// Opens a web address in the browser. Anything else is refused: addresses come from tables and servers, and the system
    /// would start programs as readily as pages.
    /// </summary>
    public static bool OpenPage(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || (page.Scheme != Uri.UriSchemeHttps && page.Scheme != Uri.UriSchemeHttp))
        {
            Log.Warning($"'{address}' is no web address and was not opened.");
            return false;
        }
        Shell?.OpenPage(page);
        return true;
    }
}
