using System.Diagnostics;
using System.Runtime.InteropServices;
using Desktop;
using Engine;

namespace Bench;

/// <summary>
/// How many milliseconds the picture may stand still. Where the processor draws, pictures are ordinary memory, and some machines are slow to
/// give it: what they need for that comes on top.
/// </summary>
internal static class Pause
{
    private const double Unnoticed = 100;

    /// <summary>With its two smaller copies.</summary>
    private const long BytesOfPage = Texture.PageSize * Texture.PageSize * 4 / 16 * 21;

    /// <summary>The largest, as it was read and as it is drawn.</summary>
    private const long BytesOfGround = 45_000_000;

    /// <summary>The loading screen makes room for all pages.</summary>
    public static double MostWhileLoading()
    {
        Places.OpenContent();
        return Unnoticed + TakeMemory(AssetPacks.Current.PageCount * BytesOfPage);
    }

    /// <summary>A battle brings its ground.</summary>
    public static double MostLater() => Unnoticed + TakeMemory(BytesOfGround);

    private static unsafe double TakeMemory(long bytes)
    {
        var start = Stopwatch.GetTimestamp();
        var memory = NativeMemory.Alloc((nuint)bytes);
        NativeMemory.Clear(memory, (nuint)bytes);
        NativeMemory.Free(memory);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
