using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Window;

/// <summary>
/// On a machine without a sound device, Linux's sound library complains a dozen times about its own files. That sends people to look for
/// faults where none are.
/// </summary>
internal static unsafe partial class AlsaMessages
{
    private const string Library = "libasound.so.2";

    public static void Silence()
    {
        // SDL opens the same library later, if there is one.
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad(Library, out _))
        {
            _ = SetErrorHandler(&Ignore);
        }
    }

    [LibraryImport(Library, EntryPoint = "snd_lib_error_set_handler")]
    private static partial int SetErrorHandler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(byte* file, int line, byte* function, int error, byte* format)
    {
    }
}
