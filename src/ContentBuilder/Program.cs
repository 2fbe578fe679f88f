using System.Diagnostics;
using ContentBuilder;

const string Usage = """
    usage: ContentBuilder CONTENT OUTPUT
             Turns the content folder into packs in the output folder. Draws and composes only what changed.
           ContentBuilder CONTENT --sheet FAMILY FILE.png
             Draws all pictures whose names contain FAMILY on one sheet.
    """;

if (args.Length is not (2 or 4) || (args.Length == 4 && args[1] != "--sheet"))
{
    Console.Error.WriteLine(Usage);
    return 2;
}
var contentFolder = args[0];
if (Signs.FindFolder() is not { } signsFolder)
{
    Console.Error.WriteLine("Content: the set of signs is missing. Run tools/signs once.");
    return 1;
}
return args.Length == 4 ? DrawSheet(args[2], args[3]) : Build(args[1]);

int Build(string outputFolder)
{
    var watch = Stopwatch.StartNew();
    var build = new ContentBuild(contentFolder, outputFolder, signsFolder);
    if (!build.Run())
    {
        return Fail(build.Problems, "The packs stay as they were.");
    }
    Console.WriteLine($"Content: built in {watch.Elapsed.TotalSeconds:f1} s.");
    return 0;
}

int DrawSheet(string family, string file)
{
    var problems = new Problems();
    var signs = new Signs(signsFolder);
    var book = new ArtBook(new ContentFolder(contentFolder), signs, problems);
    var rows = new ContactSheet(book, new PictureRenderer(book, signs, problems)).Draw(family, file);
    foreach (var row in rows)
    {
        Console.WriteLine(row);
    }
    if (rows.Count == 0)
    {
        Console.Error.WriteLine($"No picture's name contains '{family}'.");
        return 1;
    }
    return problems.Count == 0 ? 0 : Fail(problems, "The sheet may lack what they are about.");
}

int Fail(Problems problems, string consequence)
{
    foreach (var line in problems.Lines())
    {
        Console.Error.WriteLine($"{contentFolder}/{line}");
    }
    Console.Error.WriteLine($"Content: {problems.Count} mistakes. {consequence}");
    return 1;
}
