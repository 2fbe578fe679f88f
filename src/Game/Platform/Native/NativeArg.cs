using System.Text;

namespace Game;

/// <summary>Writes the arguments of a call into the platform.</summary>
public static class NativeArg
{
    /// <summary>Numbers the values from 1. Empty ones are left out and keep their number.</summary>
    public static string Build(params ReadOnlySpan<string?> values)
    {
        StringBuilder text = new();
        for (var i = 0; i < values.Length; i++)
        {
            if (!string.IsNullOrEmpty(values[i]))
            {
                text.Append(text.Length > 0 ? "&" : "").Append("param").Append(i + 1).Append('=').Append(Uri.EscapeDataString(values[i]!));
            }
        }
        return text.ToString();
    }
}
