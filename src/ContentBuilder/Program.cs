/*
 * Runs one command, chosen by the shape of the arguments: building the packs, or drawing pictures,
 * motions or sounds for a look at them. The commands share one Problems list, which the books and
 * renderers fill and Fail prints. The sheet commands end in Print, which also decides their exit
 * code. That code is 0 for success, 1 for mistakes or failures and 2 for arguments that fit no
 * command.
 */
using System.Diagnostics;
using System.Globalization;
using ContentBuilder;

const string Usage = """
    usage: ContentBuilder CONTENT OUTPUT
             Turns the content folder into packs in the output folder. Draws and composes only what changed.
           ContentBuilder --sheet FAMILY FILE.png
             Draws all pictures of a family on one sheet. FAMILY is a part of their names, or a folder or file of content/art.
           ContentBuilder --motion FAMILY FILE.png
             Draws all rigs of a family in ten moments of the clips that are named after them.
           ContentBuilder --sounds FAMILY FILE.png or FILE.wav
             Shows all sounds and songs whose names contain FAMILY, their course and their pitches, or plays them into a file.
    """;

// The default covers threads started later, such as those on which Collect works, so numbers look
// the same there.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
var problems = new Problems();
try
{
    return args switch
    {
        ["--sheet", var family, var file] => DrawPictures(family, file),
        ["--motion", var family, var file] => DrawMotion(family, file),
        ["--sounds", var family, var file] => DrawSounds(family, file),
        [var content, var output] => Build(content, output),
        _ => Explain(),
    };
}
catch (ContentException mistake)
{
    // Mistakes inside Collect are noted there; this takes those thrown outside it.
    problems.Add(mistake.Where, mistake.Message);
    return Fail("content", "Nothing was made.");
}
catch (Exception error) when (error is IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine($"Content: {error.Message.TrimEnd('.')}. The packs stay as they were.");
    return 1;
}

int Build(string content, string output)
{
    var watch = Stopwatch.StartNew();
    var build = new ContentBuild(content, output, FindSigns(), problems);
    if (!build.Run())
    {
        return Fail(content, "The packs stay as they were.");
    }
    Console.WriteLine($"Content: built in {watch.Elapsed.TotalSeconds:f1} s.");
    return 0;
}

int DrawPictures(string family, string file)
{
    var signs = new Signs(FindSigns());
    // The folder is relative to the working directory, so the sheet commands have to be started
    // beside it.
    var book = new ArtBook(new ContentFolder("content"), signs, problems);
    return Print(new ContactSheet(book, new PictureRenderer(book, signs), problems).Draw(family, file), family);
}

int DrawMotion(string family, string file)
{
    var signs = new Signs(FindSigns());
    var content = new ContentFolder("content");
    var book = new ArtBook(content, signs, problems);
    return Print(new MotionSheet(book, new ClipBook(content, problems), new PictureRenderer(book, signs)).Draw(family, file), family);
}

int DrawSounds(string family, string file)
{
    var book = new SoundBook(new ContentFolder("content"), problems);
    var recipes = book.Sounds.Where(x => x.Name.Contains(family, StringComparison.OrdinalIgnoreCase));
    // A sound that fails with a ContentException is noted and left out; the others still get onto
    // the sheet.
    var sounds = problems.Collect(recipes, recipe => (recipe, SoundBuild.Play(recipe)));
    if (sounds.Count > 0 && file.EndsWith(".wav", StringComparison.OrdinalIgnoreCase))
    {
        SoundFile.Write(sounds, file);
    }
    else if (sounds.Count > 0)
    {
        SoundSheet.Draw(sounds, file);
    }
    return Print([.. sounds.SelectMany(x => SoundReport.Describe(x.recipe, x.Item2))], family);
}

int Print(IReadOnlyList<string> lines, string family)
{
    foreach (var line in lines)
    {
        Console.WriteLine(line);
    }
    // An empty result without mistakes means that the family matched nothing. With mistakes, those
    // are shown instead, as they may be the reason.
    if (lines.Count == 0 && problems.Count == 0)
    {
        Console.Error.WriteLine($"Nothing belongs to '{family}'.");
        return 1;
    }
    return problems.Count == 0 ? 0 : Fail("content", "The sheet may lack what they are about.");
}

int Fail(string content, string consequence)
{
    // Lines drops duplicates, so the number printed below can be smaller than problems.Count.
    string[] lines = [.. problems.Lines()];
    foreach (var line in lines)
    {
        // Places are relative to the content folder, so its name goes in front to give a path that
        // can be opened.
        Console.Error.WriteLine($"{content}/{line}");
    }
    Console.Error.WriteLine($"Content: {lines.Length} {(lines.Length == 1 ? "mistake" : "mistakes")}. {consequence}");
    return 1;
}

int Explain()
{
    Console.Error.WriteLine(Usage);
    return 2;
}

// An IOException, so that the handler above prints it as one line and returns 1.
static string FindSigns() => Signs.FindFolder() ?? throw new IOException("the set of signs is missing. Run tools/signs once.");
