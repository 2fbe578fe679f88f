/*
 * Checks figures, creatures drawn from layers in several views, from their text in art/figures.txt
 * to the objects in the running world. The game sets only the sprite of one renderer, such as
 * "Imp_6", and in the next frame the figure below it takes the matching view, hides that renderer
 * and shows its layers instead. The tests build the content, open the packs and make a template,
 * and time moves only by hand.
 */
using System.Numerics;
using Engine;

namespace Content.Tests;

public sealed class FigureTests : IDisposable
{
    /// <summary>
    /// Each view lists its layers from back to front, each with its place in a square of 128 units
    /// whose centre is 64,64. The flag is only in the front and side views, and in the side view it
    /// comes before the body.
    /// </summary>
    private const string Imp = """
        figure Imp size=64 ol=0
        shadow : square
        front
        body : square
        body/flag 96,64 : square@48,16,.5
        slant
        body : square
        side
        body/flag 64,32 : square@32,-16,.5
        body 64,96 : square
        slantback
        body : square
        back
        body : square
        """;

    private readonly ContentTrial _trial = new();
    private readonly ManualTime _time = new();

    public void Dispose() => _trial.Dispose();

    [Fact]
    public void A_creature_of_layers_turns_with_the_one_picture_that_the_game_gives_it()
    {
        _trial.Write("art/figures.txt", Imp);
        _trial.Write("art/clips.txt", "clip wave 1 loop\nflag y 0:-40");
        _trial.Write("art/sprites.txt", "ghost : square");
        _trial.Write("objects/Trial.xml", """
            <Object at="0 0">
              <Use widget="Imp" name="body"><Animator into="figure"><states><Item name="wave" clip="wave"/></states></Animator></Use>
            </Object>
            """);
        Assert.Empty(_trial.Build());
        // The world has to be there before Make, because new objects join the current one.
        var world = new World(_time);
        var packs = _trial.Open();
        var body = packs.Find<Template>("Trial")!.Make(null, active: true).Find("body")!;
        var picture = body.Get<SpriteRenderer>()!;
        var figure = body.Find("figure")!;
        var flag = figure.Find("body/flag")!;

        // The clip holds the flag 40 of 128 units above its place, 20 interface units or half a cell.
        Show("Imp_6");
        Assert.False(picture.IsRunning);
        // The flag stands at 96,64, 32 units right of the centre, which is 16 interface units or
        // 0.4 cells. Its height of 0.5 comes from the clip alone.
        Assert.Equal(new Vector2(0.4f, 0.5f), Round(flag.WorldPosition));

        // To the left: the right side mirrored, with the flag behind the body.
        picture.Flash = 0.5f;
        Show("Imp_4");
        // In the side view the flag is at 64,32. That is 32 units or 0.4 cells above the centre,
        // and the clip adds 0.5. The body's own place at 64,96 does not move it, as places count
        // from the figure.
        Assert.Equal(new Vector2(0, 0.9f), Round(flag.WorldPosition));
        Assert.Equal((-1, "Imp/side/body/flag"), (figure.Scale.X, flag.Get<SpriteRenderer>()!.Sprite!.Name));
        Assert.True(flag.Get<SpriteRenderer>()!.Order < figure.Find("body")!.Get<SpriteRenderer>()!.Order);
        // The game lets only the hidden renderer flash, so the layers must take the value over.
        Assert.Equal(0.5f, flag.Get<SpriteRenderer>()!.Flash);

        Show("Imp_2");
        // This view has no flag. Its object stays, since clips move it by name, but it loses its
        // sprite.
        Assert.Null(flag.Get<SpriteRenderer>()!.Sprite);

        // Only its own pictures have layers.
        Show("ghost");
        Assert.Equal((true, false), (picture.IsRunning, figure.IsActive));

        // A new sprite shows in the layers only after a frame, so each change is followed by one.
        void Show(string sprite)
        {
            picture.Sprite = packs.Find<Sprite>(sprite)!;
            _time.Advance(0.1);
            world.Frame(null);
        }
    }

    [Fact]
    public void Mirrored_pictures_share_the_pixels_of_their_originals()
    {
        _trial.Write("art/figures.txt", Imp.Replace("figure Imp", "figure Role numbers=7,6,5,4,3,2,1,8"));
        Assert.Empty(_trial.Build());
        var atlas = _trial.Open().Open("Battle")!.Atlas;
        var (right, left) = (atlas.Find("Role_7")!, atlas.Find("Role_3")!);
        // Left and right are swapped on the same texture, so the mirrored picture needs no pixels
        // of its own.
        Assert.Equal((right.Uv.X, right.Uv.Z, right.Texture), (left.Uv.Z, left.Uv.X, left.Texture));
        // What is left free on one side of the original is free on the other side of the mirrored
        // one. If the right one is drawn from 0.2 to 0.7, the left one goes from 0.3 to 0.8, and
        // 0.2 + 0.3 + 0.5 is 1.
        Assert.Equal(1, right.Drawn.X + left.Drawn.X + left.Drawn.Width, 0.001f);
    }

    [Fact]
    public void Another_look_has_a_hidden_layer_where_it_differs_and_pictures_of_the_sides_that_are_shown_larger()
    {
        _trial.Write("art/parts-stick.txt", "part stick\n<rect width='8' height='128' fill='#888'/>");
        // The other look "ball" puts a square wherever the part "stick" is used, and only the
        // slant view gets a layer with it.
        _trial.Write("art/figures.txt", Imp.Replace("shadow :", "instead stick ball : square@0,0,.2\nshadow :")
            .Replace("slant\n", "slant sharp=2\nbody/staff : stick\n"));
        _trial.Write("objects/Trial.xml", "<Object at=\"0 0\"><Use widget=\"Imp\" name=\"body\"/></Object>");
        Assert.Empty(_trial.Build());
        var packs = _trial.Open();
        var staff = packs.Find<Template>("Trial")!.Make(null, active: true).Find("body/figure/body/staff")!;
        // The staff carries the other look as a child that is switched off. The body has no stick
        // in it and so gets no such child.
        Assert.False(staff.Find("ball")!.ActiveSelf);
        Assert.Null(packs.Find<Template>("Trial")!.Make(null, active: true).Find("body/figure/body/ball"));
        Assert.NotNull(packs.Find<Sprite>("Imp.ball_7"));
        // The front view has no stick, so its picture would be the same in both looks and is not
        // made twice.
        Assert.Null(packs.Find<Sprite>("Imp.ball_6"));
    }

    [Fact]
    public void Mistakes_in_a_figure_are_named_with_their_lines()
    {
        _trial.Write("art/figures.txt", "figure Imp height=3\ninstead hat cap : square\nleft\nfront\nbody 1 : square\nbody/arm : square");
        // Only the file and line before the first colon with a space are compared, not the
        // wording.
        Assert.Equal(["art/figures.txt:1", "art/figures.txt:1", "art/figures.txt:1", "art/figures.txt:3", "art/figures.txt:5"],
            _trial.Build().Select(x => x[..x.IndexOf(": ", StringComparison.Ordinal)]));
    }

    private static Vector2 Round(Vector2 place) => new(MathF.Round(place.X, 2), MathF.Round(place.Y, 2));
}
