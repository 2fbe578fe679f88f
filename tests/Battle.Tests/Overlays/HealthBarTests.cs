/*
 * Measures health bars by what is drawn: Shown lists the quads of a named picture, and the tests
 * compare their width, centre, alpha and flash. The constructor begins a battle, and monsters get
 * their bars from it. Make takes bars straight from HpProgressManager where no monster is needed,
 * and the test of ranks reads an HpBarBatchRenderer with styles of its own from a template.
 */
using System.Numerics;
using Game;

namespace Battle.Tests;

public sealed class HealthBarTests
{
    private readonly Field _field = new(Field.Quiet);

    public HealthBarTests() => _field.Run.Begin(Field.Stage, seed: 1);

    /// <summary>
    /// Builds a new FieldPicture at each call, so ask again after every Play to see the bars as
    /// they are then.
    /// </summary>
    private List<FieldPicture.Quad> Shown(string picture) => new FieldPicture(_field.World).Of(picture);

    /// <summary>
    /// Health and maximum are the same, so the bar starts full. It is made visible by hand because
    /// no blow does it here.
    /// </summary>
    private static HpProgress Make(double health, int style)
    {
        var bar = HpProgressManager.Instance.CreateHpPrefab();
        bar.Init(BigNumber.FromDouble(health), BigNumber.FromDouble(health), style);
        bar.SetVisible(true);
        return bar;
    }

    [Fact]
    public void Monsters_show_their_bar_from_the_first_hit_on_and_take_it_along()
    {
        var monster = Field.Put(11, 2, 6);
        _field.Run.Play(0.1);
        Assert.Empty(Shown("hp.monster.back"));
        // The hero's bar is there from the start, unlike that of an unhurt monster.
        Assert.Single(Shown("hp.hero.fill"));

        monster.TakeDamage(null, new DamageStruct(1, false, UnitType.Hero, AbnormalState.None, Vector2.Zero));
        // Until its body is back from the blow.
        _field.Run.Play(0.3);
        var bar = Assert.Single(Shown("hp.monster.back")).Area.Centre;
        Assert.InRange(Vector2.Distance(monster.Object.Find("body")!.WorldPosition + new Vector2(0, 1.1f), bar), 0, 0.001f);

        // Several blows handed over as a list must bring up the bar just as a single one does.
        Field.Put(11, -2, 6).TakeDamage(null, [new DamageStruct(1, false, UnitType.Tower, AbnormalState.None, Vector2.Zero)]);
        _field.Run.Play(0.1);
        Assert.Equal(2, Shown("hp.monster.back").Count);
        Assert.Empty(_field.Problems);
    }

    [Fact]
    public void Losses_flash_and_let_the_colour_run_out_in_game_time()
    {
        // 54 pixels of 1080 are 36 of 720, and 40 of those are a cell.
        var bar = Make(1e6, style: 0);
        Assert.Equal(0.9f, Assert.Single(Shown("hp.monster.back")).Area.Width, 0.01f);
        // The width of a full bar is the measure for all the widths below.
        var whole = Shown("hp.monster.fill")[0].Area.Width;

        bar.UpdateProgress(BigNumber.FromDouble(5e5));
        GlobalData.Instance.Pause(this);
        _field.Run.Play(1);
        var fill = Shown("hp.monster.fill")[0];
        // A whole second in the pause changes nothing: the flash stays at 1 and the colour at full
        // width. Both run only once the battle is resumed.
        Assert.Equal((1, whole), (fill.Flash, fill.Area.Width));
        GlobalData.Instance.Resume(this);
        _field.Run.Play(0.3);
        fill = Shown("hp.monster.fill")[0];
        Assert.Equal(0, fill.Flash);
        Assert.Equal(whole / 2, fill.Area.Width, 0.001f);

        // Under a hail of hits one still sees the colour.
        bar.UpdateProgress(BigNumber.FromDouble(4e5));
        // This blow comes 0.3 seconds after the first flash began and must not start another. The
        // next comes after 0.6 seconds and flashes again.
        Assert.Equal(0, Shown("hp.monster.fill")[0].Flash);
        _field.Run.Play(0.3);
        bar.UpdateProgress(BigNumber.FromDouble(3e5));
        Assert.Equal(1, Shown("hp.monster.fill")[0].Flash);

        // Whoever lives keeps a bit of colour.
        bar.UpdateProgress(BigNumber.FromDouble(1));
        _field.Run.Play(0.5);
        // One point of a million would be a millionth of the width, but 0.005 of it is drawn. At
        // zero no fill is drawn at all.
        Assert.Equal(whole * 0.005f, Shown("hp.monster.fill")[0].Area.Width, 0.001f);
        bar.UpdateProgress(BigNumber.Zero);
        _field.Run.Play(0.5);
        Assert.Empty(Shown("hp.monster.fill"));
    }

    [Fact]
    public void A_rank_chooses_size_place_and_colour_of_its_bars()
    {
        var bars = new TemplateReader(AssetPacks.Current, _field.World).Read("bars", """
            <Object>
              <HpBarBatchRenderer>
                <styles>
                  <Item background="hp.monster.back" fill="hp.monster.fill" scale="2" fillSize="27 0" fillOffset="0 9" bgTint="#ffffff80"/>
                  <Item background="hp.elite.back"/>
                </styles>
              </HpBarBatchRenderer>
            </Object>
            """)!.Make(new SceneObject("sheet"), active: true).Get<HpBarBatchRenderer>()!;
        var bar = bars.Acquire();
        bars.SetFill(bar, 1, resetDisplay: true);
        bars.SetVisible(bar, true);
        var (ground, colour) = (Assert.Single(Shown("hp.monster.back")), Assert.Single(Shown("hp.monster.fill")));
        // By the reckoning of 1080 to 720 and 40 to a cell, 54 pixels are 0.9, doubled by the
        // scale to 1.8. A fill of 27 gives 0.45, doubled to 0.9, and an offset of 9 gives 0.15,
        // doubled to 0.3. The tint's alpha 80 is hexadecimal, 128 of 255, so about 0.5.
        Assert.Equal((1.8f, 0.5f), (ground.Area.Width, ground.Alpha), Near);
        Assert.Equal((0.9f, 0.3f), (colour.Area.Width, colour.Area.Centre.Y), Near);

        // There are two styles, so 7 lies beyond the end and falls back to the last one. That one
        // names no fill, hence none is drawn.
        bars.SetStyle(bar, 7);
        Assert.Single(Shown("hp.elite.back"));
        Assert.Empty(Shown("hp.elite.fill"));

        static bool Near((float, float) one, (float, float) other) =>
            MathF.Abs(one.Item1 - other.Item1) < 0.02f && MathF.Abs(one.Item2 - other.Item2) < 0.02f;
    }

    [Fact]
    public void Bars_that_outlive_their_battle_do_nothing()
    {
        var old = Make(10, style: 3);
        _field.Run.Leave();
        _field.Run.Begin(Field.Stage, seed: 1);
        // The handle comes from the battle before. Its calls must neither throw nor draw anything
        // in the new one.
        old.SetVisible(true);
        old.UpdateProgress(BigNumber.FromDouble(5));
        old.ObjectReuse();
        Assert.Empty(Shown("hp.boss.back"));

        Make(10, style: 3);
        Assert.Single(Shown("hp.boss.back"));
        Assert.Single(Shown("hp.crown"));
    }
}
