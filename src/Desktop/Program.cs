/*
 * Picks a command by the first argument, runs it and turns its result, or an expected failure,
 * into the exit code.
 */
using Desktop;
using Desktop.Bots;
using Desktop.Look;
using Engine;
using Window;

Device.LeaveCulture();
// Only the first word can name a command; otherwise all arguments go to play as its options.
var command = args is ["look" or "stages", ..] ? args[0] : "play";
try
{
    // Checked before options are read, so help appears even beside a mistyped one.
    if (args.Contains("--help") || args.Contains("-h"))
    {
        using var help = Options.HelpOf(command);
        help.CopyTo(Console.OpenStandardOutput());
        return 0;
    }
    return command switch
    {
        "look" => LookCommand.Run(Options.Read(command, args.AsSpan(1))),
        "stages" => StagesCommand.Run(args.AsSpan(1)),
        _ => PlayCommand.Run(Options.Read(command, args)),
    };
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
