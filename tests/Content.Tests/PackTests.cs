/*
 * Checks the pack files that a build writes: that they load, that they can be read only with the
 * key, when they are written again and how damage shows. Each test writes content, builds it and
 * then works on Common.pack in the output folder or opens it with the packs of the trial. A broken
 * pack must give an InvalidDataException and leave the other packs usable.
 */
using System.Text;
using Engine;
using Game;

namespace Content.Tests;

public sealed class PackTests : IDisposable
{
    private readonly ContentTrial _trial = new();

    public void Dispose() => _trial.Dispose();

    // A language whose pictures do not load would never get ready.
    [Fact]
    public void Every_label_loads_even_without_assets()
    {
        Assert.Empty(_trial.Build());
        var packs = _trial.Open();
        foreach (var label in Enum.GetNames<AssetBundleName>())
        {
            var load = packs.Open(label)!.Load();
            // Loading may end later than Load returns, so the test waits, but for ten seconds at
            // most.
            Assert.True(SpinWait.SpinUntil(() => load.IsDone, TimeSpan.FromSeconds(10)));
            Assert.Null(load.Error);
        }
    }

    [Fact]
    public void Packs_can_be_read_with_the_key_alone()
    {
        _trial.Write("art/sprites.txt", "sun : square");
        _trial.Write("screens/Common/Sign.xml", "<Object><Object name=\"golden\" rect=\"0 0 10 10\"/></Object>");
        _trial.Write("wanted.txt", "Common picture sun\nCommon template Sign");
        Assert.Empty(_trial.Build());
        // Latin1 turns each byte into one character, so a plain name would be found anywhere in
        // the file.
        Assert.DoesNotContain("golden", File.ReadAllText(Path.Combine(_trial.OutputFolder, "Common.pack"), Encoding.Latin1));
        Assert.Throws<InvalidDataException>(() => new AssetPacks(_trial.OutputFolder).Open("Common"));

        var pack = _trial.Open().Open("Common")!;
        Assert.Equal(["Sign"], pack.TemplateNames);
        Assert.NotEmpty(pack.Atlas.Find("sun")!.Texture.Pixels);
    }

    // After a change of code alone nobody waits for them.
    [Theory]
    [InlineData("wanted.txt", "Common picture sun", false)]
    [InlineData("art/sprites.txt", "sun : square", false)]
    [InlineData("art/sprites.txt", "sun : square(c=#ff0000)", true)]
    [InlineData("sounds/sounds.txt", "sound hum\nsine f=440 d=.4", true)]
    [InlineData("screens/Common/Sign.xml", "<Object name=\"golden\"/>", true)]
    [InlineData("tables/CsvShop.csv", "ID,Rarity\nint,int\n", true)]
    public void Packs_are_written_anew_when_they_would_differ(string file, string text, bool isNew)
    {
        _trial.Write("art/sprites.txt", "sun : square");
        Assert.Empty(_trial.Build());
        var path = Path.Combine(_trial.OutputFolder, "Common.pack");
        // An empty file serves as a mark: if the next build leaves the pack alone, its length is
        // still 0. This also shows that the build does not look into a pack that is there.
        File.WriteAllText(path, "");
        _trial.Write(file, text);
        Assert.Empty(_trial.Build());
        Assert.Equal(isNew, new FileInfo(path).Length > 0);

        // A missing pack has to be written even if the content is the same as before.
        File.Delete(path);
        Assert.Empty(_trial.Build());
        Assert.True(File.Exists(path));
        // What is wrong is found all the same.
        _trial.Write("wanted.txt", "Common picture moon");
        // Nothing has the picture moon, and the build must say so even though the packs are up to
        // date.
        Assert.Single(_trial.Build());
    }

    [Theory]
    [InlineData(0.5, "cut off")]
    [InlineData(0, "no pack")]
    public void A_damaged_pack_is_refused_with_its_name_while_others_open(double part, string message)
    {
        _trial.Write("art/sprites.txt", "sun : square");
        _trial.Write("art/HallMain/sprites.txt", "moon : square");
        Assert.Empty(_trial.Build());
        var path = Path.Combine(_trial.OutputFolder, "Common.pack");
        var whole = File.ReadAllBytes(path);
        // Keeps half of the file or nothing of it. The block closes the file before the packs are
        // opened.
        using (var file = File.OpenWrite(path))
        {
            file.SetLength((long)(file.Length * part));
        }
        var packs = _trial.Open();
        var error = Assert.Throws<InvalidDataException>(() => packs.Open("Common"));
        Assert.Contains("Common", error.Message);
        Assert.Contains(message, error.Message);
        // The moon is in another pack. A search goes on past the broken one and gives null for
        // what only that one has, while opening it by name throws.
        Assert.NotNull(packs.Find<Sprite>("moon"));
        Assert.Null(packs.Find<Sprite>("sun"));

        // The same reader is used again on purpose: a failure must not be remembered once the file
        // is whole.
        File.WriteAllBytes(path, whole);
        Assert.NotNull(packs.Open("Common"));
        Assert.NotNull(packs.Find<Sprite>("sun"));
    }

    [Fact]
    public void A_pack_whose_directory_makes_no_sense_counts_as_damaged()
    {
        _trial.Write("art/sprites.txt", "sun : square");
        Assert.Empty(_trial.Build());
        var path = Path.Combine(_trial.OutputFolder, "Common.pack");
        var bytes = File.ReadAllBytes(path);
        // Behind the header and the number of pictures: how long the first name is.
        for (var i = 20; i < 25; i++)
        {
            // The file keeps its length, so this is not the case of a pack cut off. Senseless
            // numbers must end in the same kind of error and not in one from reading too far.
            bytes[i] ^= 0x80;
        }
        File.WriteAllBytes(path, bytes);
        Assert.Throws<InvalidDataException>(() => _trial.Open().Open("Common"));
    }
}
