using Desktop;
using Desktop.Look;
using Engine;
using Window;

Device.LeaveCulture();
var looks = args is ["look", ..];
try
{
    if (args.Contains("--help") || args.Contains("-h"))
    {
        using var help = typeof(Options).Assembly.GetManifestResourceStream(looks ? "look.txt" : "play.txt")!;
        help.CopyTo(Console.OpenStandardOutput());
        return 0;
    }
    return looks ? LookCommand.Run(Options.Read(args.AsSpan(1))) : PlayCommand.Run(Options.Read(args));
}
catch (FormatException error)
{
    Console.Error.WriteLine($"{error.Message} --help lists what there is.");
    return 2;
}
catch (NoWindowException error)
{
    Console.Error.WriteLine(error.Message);
    return 3;
}
catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
