using System.Runtime.CompilerServices;

namespace Game;

/// <summary>What <see cref="ZyLog"/> makes of an interpolated text: the compiler asks it before it looks at the values.</summary>
[InterpolatedStringHandler]
public ref struct LogText
{
    private DefaultInterpolatedStringHandler _text;

    public LogText(int literalLength, int formattedCount, LogModule module, out bool isWritten)
    {
        IsWritten = isWritten = ZyLog.IsModuleEnabled(module);
        _text = isWritten ? new DefaultInterpolatedStringHandler(literalLength, formattedCount) : default;
    }

    public bool IsWritten { get; }

    public void AppendLiteral(string text) => _text.AppendLiteral(text);

    public void AppendFormatted<T>(T value) => _text.AppendFormatted(value);

    public void AppendFormatted<T>(T value, string? format) => _text.AppendFormatted(value, format);

    public string Take() => _text.ToStringAndClear();
}
