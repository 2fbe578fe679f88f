using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics.X86;

namespace Engine;

/// <summary>Asks the processor for things that will be needed in a moment, so that nobody waits for the memory then.</summary>
internal static class Cache
{
    private const int LineBytes = 64;

    /// <summary>The first part of an object, where the fields are that refer to others.</summary>
    public static unsafe void Fetch(object? thing)
    {
        if (Sse.IsSupported)
        {
            var place = *(byte**)Unsafe.AsPointer(ref thing);
            Sse.Prefetch0(place);
            Sse.Prefetch0(place + LineBytes);
        }
    }
}
