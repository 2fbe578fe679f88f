namespace Engine;

/// <summary>Brackets that belong together and therefore turn together.</summary>
internal static class Brackets
{
    private const string Opening =
        "([{\u0F3A\u0F3C\u169B\u2045\u207D\u208D\u2308\u230A\u2768\u276A\u276C\u276E\u2770\u2772\u2774"
        + "\u27C5\u27E6\u27E8\u27EA\u27EC\u27EE\u2983\u2985\u2987\u2989\u298B\u298D\u298F\u2991\u2993\u2995"
        + "\u2997\u29D8\u29DA\u29FC\u2E22\u2E24\u2E26\u2E28\u2E55\u2E57\u2E59\u2E5B\u3008\u300A\u300C\u300E"
        + "\u3010\u3014\u3016\u3018\u301A\uFE59\uFE5B\uFE5D\uFF08\uFF3B\uFF5B\uFF5F\uFF62";

    private const string Closing =
        ")]}\u0F3B\u0F3D\u169C\u2046\u207E\u208E\u2309\u230B\u2769\u276B\u276D\u276F\u2771\u2773\u2775"
        + "\u27C6\u27E7\u27E9\u27EB\u27ED\u27EF\u2984\u2986\u2988\u298A\u298C\u2990\u298E\u2992\u2994\u2996"
        + "\u2998\u29D9\u29DB\u29FD\u2E23\u2E25\u2E27\u2E29\u2E56\u2E58\u2E5A\u2E5C\u3009\u300B\u300D\u300F"
        + "\u3011\u3015\u3017\u3019\u301B\uFE5A\uFE5C\uFE5E\uFF09\uFF3D\uFF5D\uFF60\uFF63";

    /// <summary>The bracket that closes this one, or 0 when it opens none.</summary>
    public static char ClosingOf(char character)
    {
        var index = Opening.IndexOf(Common(character));
        return index < 0 ? '\0' : Closing[index];
    }

    public static bool Closes(char character) => Closing.Contains(Common(character));

    /// <summary>Two brackets exist twice in the standard, with the same meaning.</summary>
    public static char Common(char character) => character switch
    {
        '\u2329' => '\u3008',
        '\u232A' => '\u3009',
        _ => character,
    };
}
