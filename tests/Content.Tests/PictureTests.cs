/*
 * Checks how lines of art text become sprites in packs. Each test writes small source files
 * through ContentTrial, builds, then opens the packs and looks at sizes, borders, texture places
 * and single pixels. An empty list from Build means success, and it has to come before Open, which
 * reads what was built. xUnit makes a new instance for each test, so no test sees the files of
 * another.
 */
using System.Numerics;
using Engine;

namespace Content.Tests;

public sealed class PictureTests : IDisposable
{
    private readonly ContentTrial _trial = new();

    public void Dispose() => _trial.Dispose();

    [Fact]
    public void A_picture_lands_in_the_pack_of_its_folder_with_its_place_in_the_box()
    {
        _trial.Write("art/Battle/sprites.txt", "plain : size=64 ol=0 sh=0 square\ninked : size=64 ol=4 sh=0 square(c=#0000ff)\nsign : ol=0 sh=0 :sun");
        Assert.Empty(_trial.Build());

        var pack = _trial.Open().Open("Battle")!;
        var plain = pack.Atlas.Find("plain")!;
        Assert.Equal(new Vector2(64), plain.Size);
        // The square spans 32 to 96 of a grid of 128, whatever size= says, so it begins at 32/128
        // = 0.25 and is 0.5 wide.
        Assert.Equal(0.25f, plain.Drawn.X, 0.01f);
        Assert.Equal(0.5f, plain.Drawn.Width, 0.02f);
        Assert.Equal((0, 255, 0, 255), PixelAt(plain, 0.5f, 0.5f));

        // The line reaches four units beyond the shape.
        var inked = pack.Atlas.Find("inked")!;
        Assert.Equal(28 / 128f, inked.Drawn.X, 0.01f);
        // Uv frames only what is drawn, here 28 to 100. 0.03 of those 72 units is about 2, which
        // falls into the four-unit line in its default colour.
        Assert.Equal((0x2a, 0x19, 0x24, 255), PixelAt(inked, 0.03f, 0.5f));
        Assert.Equal((0, 0, 255, 255), PixelAt(inked, 0.5f, 0.5f));
        Assert.Equal((255, 0, 0, 255), PixelAt(pack.Atlas.Find("sign")!, 0.5f, 0.5f));
        Assert.Null(_trial.Open().Open("Common")!.Atlas.Find("plain"));
    }

    [Fact]
    public void A_stretched_picture_keeps_its_whole_box_and_its_borders_in_interface_units()
    {
        _trial.Write("art/sprites.txt", "panel : ol=0 sh=0 square");
        _trial.Write("art/slices.txt", "panel : 10 20 30 40 .5");
        Assert.Empty(_trial.Build());
        var panel = _trial.Open().Find<Sprite>("panel")!;
        // The last number scales the borders, and the second and fourth change places: 10 20 30 40
        // at .5 becomes 5, 20, 15, 10.
        Assert.Equal((new Vector2(64), new Vector4(5, 20, 15, 10)), (panel.Size, panel.Border));
        // A picture with slices keeps its empty margin in the texture: 0.1 lies outside the
        // square, which begins at 0.25 of the box.
        Assert.Equal((0, 0, 0, 0), PixelAt(panel, 0.1f, 0.1f));
        Assert.Equal((0, 255, 0, 255), PixelAt(panel, 0.3f, 0.3f));
    }

    [Fact]
    public void Only_pictures_with_words_exist_once_for_each_language()
    {
        _trial.Write("art/sprites.txt", "logo : square");
        _trial.Write("art/Localized_EN_US/sprites.txt", "logo : size=20 square");
        _trial.Write("art/Localized_FA_IR/sprites.txt", "logo : size=30 square");
        Assert.Empty(_trial.Build());
        var packs = _trial.Open();
        Assert.Equal([128, 20, 30], new[] { "Common", "Localized_EN_US", "Localized_FA_IR" }.Select(x => packs.Open(x)!.Atlas.Find("logo")!.Size.X));

        // A localized folder may repeat a name of Common, but an ordinary folder such as Battle
        // may not.
        _trial.Write("art/Battle/sprites.txt", "logo : square");
        Assert.Contains("two pictures 'logo'", Assert.Single(_trial.Build()));
    }

    [Fact]
    public void Pictures_never_touch_and_those_of_a_small_atlas_share_a_page()
    {
        // The large ones leave room for some of the digits only.
        var large = string.Concat(Enumerable.Range(0, 12).Select(i => $"large{i} : size=300 ol=16 sh=0 square@-32,-32,1.5(c=#0000{i:x2})\n"));
        // The blue differs within each group, so no two drawings are equal and could end up
        // sharing one place.
        var digits = string.Concat(Enumerable.Range(0, 30).Select(i => $"digit{i} : size=200 ol=16 sh=0 square@-32,-32,1.5(c=#0000{i:x2})\n"));
        _trial.Write("art/Battle/sprites.txt", $"{large}atlas Digits\n{digits}");
        Assert.Empty(_trial.Build());
        var pack = _trial.Open().Open("Battle")!;
        var small = (SpriteAtlas)pack.Find("Digits_atlas")!;
        Assert.Equal(30, small.SpriteNames.Count);
        Assert.Single(small.SpriteNames.Select(name => small.Find(name)!.Texture).Distinct());

        var sprites = pack.Atlas.SpriteNames.Select(name => pack.Atlas.Find(name)!).ToList();
        // Several pages were needed, so it is no accident that the digits above share one.
        Assert.True(sprites.Select(x => x.Texture).Distinct().Count() > 1);
        const float Gap = 3.9f / Texture.PageSize;
        foreach (var (a, b) in sprites.SelectMany((a, i) => sprites.Skip(i + 1).Select(b => (a, b))).Where(x => x.a.Texture == x.b.Texture))
        {
            // Uv holds the left, top, right and bottom edge as shares of the page. Two boxes are
            // apart as soon as one axis has almost 4 pixels between them.
            Assert.True(a.Uv.Z + Gap < b.Uv.X || b.Uv.Z + Gap < a.Uv.X || a.Uv.W + Gap < b.Uv.Y || b.Uv.W + Gap < a.Uv.Y, $"{a} touches {b}");
        }
    }

    [Fact]
    public void A_figure_can_be_a_picture_too_and_two_names_share_one_drawing()
    {
        _trial.Write("art/rigs.txt", "rig dwarf : body=ol=0 sh=0 square^64,64 ; cap=ol=0 sh=0 square@16,0,.5(c=#ff0000)^64,64");
        _trial.Write("art/sprites.txt", "item_9 : rig dwarf\nportrait : rig dwarf");
        Assert.Empty(_trial.Build());
        var packs = _trial.Open();
        var item = packs.Find<Sprite>("item_9")!;
        // The cap is half as large, moved right by 16, and reaches above the body, so red shows at
        // the upper left.
        Assert.Equal((255, 0, 0, 255), PixelAt(item, 0.2f, 0.1f));
        Assert.Equal((0, 255, 0, 255), PixelAt(item, 0.8f, 0.8f));
        Assert.Equal((item.Texture, item.Uv), (packs.Find<Sprite>("portrait")!.Texture, packs.Find<Sprite>("portrait")!.Uv));
    }

    [Fact]
    public void Every_mistake_is_named_with_its_line_and_the_last_good_packs_stay()
    {
        // A good build comes first, so that there are packs to keep when the next build fails.
        _trial.Write("art/sprites.txt", "good : square");
        Assert.Empty(_trial.Build());
        _trial.Write("art/sprites.txt", """
            # comment
            good : square
            good : square
            unknown : circle
            where : square@1
            colour : square(d=#fff)
            number : ol=thick square
            letters : square@a,b :star
            """);
        _trial.Write("art/slices.txt", "nothing : 1 1 1 1 1");
        _trial.Write("art/scenes.txt", "scene \nput good");
        _trial.Write("art/rigs.txt", "rig centred : body=square^64,64");
        var lines = _trial.Build();
        Assert.Equal([
            "art/rigs.txt:1", "art/scenes.txt:1", "art/scenes.txt:2", "art/slices.txt:1", "art/sprites.txt:3", "art/sprites.txt:4", "art/sprites.txt:5", "art/sprites.txt:6", "art/sprites.txt:7",
            "art/sprites.txt:8", "art/sprites.txt:8",
        ], lines.Select(x => x[..x.IndexOf(": ", StringComparison.Ordinal)]));
        Assert.NotNull(_trial.Open().Find<Sprite>("good"));
    }

    /// <summary>
    /// Takes x and y as shares of the Uv box, from 0 to just below 1, counted from the upper left.
    /// Pixels lie row after row with four bytes each, red first, hence the factor 4.
    /// </summary>
    private static (int, int, int, int) PixelAt(Sprite sprite, float x, float y)
    {
        var uv = sprite.Uv;
        var column = (int)((uv.X + (uv.Z - uv.X) * x) * sprite.Texture.Width);
        var row = (int)((uv.Y + (uv.W - uv.Y) * y) * sprite.Texture.Height);
        var pixel = sprite.Texture.Pixels.AsSpan((row * sprite.Texture.Width + column) * 4, 4);
        return (pixel[0], pixel[1], pixel[2], pixel[3]);
    }
}
