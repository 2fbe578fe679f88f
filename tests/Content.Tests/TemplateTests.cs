/*
 * Checks how XML screens, objects and widgets become templates, and what comes of them when they
 * are made. The constructor writes a sprite and the widget Sign, which several tests use. A test
 * adds its own files, builds, and either looks at the mistakes or makes a world, finds the
 * template in the packs and calls Make. The objects are then found by paths of names. Arguments in
 * braces are filled in at each use of a widget, which also decides where a mistake is reported.
 */
using Engine;

namespace Content.Tests;

public sealed class TemplateTests : IDisposable
{
    private readonly ContentTrial _trial = new();

    public TemplateTests()
    {
        _trial.Write("art/sprites.txt", "sun : square");
        // All arguments have defaults. An empty post leaves out the inner Use, while post='oak'
        // makes it ask for a widget named oak1.
        _trial.Write("widgets/Sign.xml", """
            <Widget picture="" width="40" post="">
              <Object name="sign" size="{width} 40">
                <Image sprite="{picture}"/>
                <Object name="mark"/>
                <Use widget="{post}1" when="{post}" name="post"/>
              </Object>
            </Widget>
            """);
    }

    public void Dispose() => _trial.Dispose();

    [Fact]
    public void A_screen_is_made_of_widgets_and_lands_in_the_pack_of_its_folder()
    {
        _trial.Write("screens/HallMain/UiTrial.xml", """
            <Object>
              <Use widget="Sign" name="first" picture="sun"><Object into="mark" name="added"/></Use>
              <Use widget="Sign" name="second" width="80"/>
            </Object>
            """);
        Assert.Empty(_trial.Build());
        // The world is not kept, so only the effect of constructing it can matter here, and it has
        // to exist before Make.
        _ = new World(new ManualTime());
        var template = (Template)_trial.Open().Open("HallMain")!.Find("UiTrial")!;
        var screen = template.Make(null);
        Assert.Equal("sun", screen.Find("first")!.Get<Image>()!.Sprite!.Name);
        // The name at the Use replaces the widget's own name, sign, and into places the added
        // object below the inner object mark.
        Assert.NotNull(screen.Find("first/mark/added"));
        Assert.Null(screen.Find("second")!.Get<Image>()!.Sprite);
        Assert.Equal(80, screen.Find("second")!.Box!.Size.X);
    }

    /// <summary>
    /// Without arguments the widget's own size of 40 by 20 counts, and lift is 20 * 0.5 = 10. A
    /// height of 80 meets the condition of Defaults, so kind becomes large, but a kind given by the
    /// user wins over it. A rect supplies width and height too: 60 gives a lift of 30. The object
    /// note exists only if its argument is not empty.
    /// </summary>
    [Theory]
    [InlineData("", "small 40 10")]
    [InlineData("size='200 80'", "large 200 40")]
    [InlineData("size='200 80' kind='medium'", "medium 200 40")]
    [InlineData("rect='0 0 60 60' note='*'", "small 60 30 with note")]
    public void A_widget_suits_its_size_and_arguments(string arguments, string expected)
    {
        _trial.Write("widgets/Plate.xml", """
            <Widget kind="small" note="" lift="{height*0.5}">
              <Defaults when="{height}>=80" kind="large"/>
              <Object size="40 20">
                <Object name="{kind}" size="{width} {lift}"/>
                <Object name="note" when="{note}"/>
              </Object>
            </Widget>
            """);
        _trial.Write("screens/UiTrial.xml", $"<Object><Use widget='Plate' name='plate' {arguments}/></Object>");
        Assert.Empty(_trial.Build());
        _ = new World(new ManualTime());
        var plate = _trial.Open().Find<Template>("UiTrial")!.Make(null).Find("plate")!;
        // Taken by its place, because the name of this child is what changes with kind.
        var part = plate.Children[0];
        Assert.Equal(expected, $"{part.Name} {part.Box!.Size.X} {part.Box.Size.Y}{(plate.Find("note") is null ? "" : " with note")}");
    }

    [Fact]
    public void A_widget_lets_its_user_choose_a_class()
    {
        _trial.Write("widgets/Line.xml", """
            <Widget kind="RowLayout">
              <Object><LineLayout is="{kind}" spacing="5"/><LayoutSize share="1"/><Object name="go"><Button onClick="#:LineLayout.SetLayoutHorizontal"/></Object></Object>
            </Widget>
            """);
        _trial.Write("screens/UiTrial.xml", "<Object><Use widget='Line' name='a'/><Use widget='Line' name='b' kind='ColumnLayout'/></Object>");
        Assert.Empty(_trial.Build());
        _trial.Write("screens/UiTrial.xml", "<Object>\n<Use widget='Line' kind='Diagonal'/></Object>");
        Assert.Contains(_trial.Build(), x => x.StartsWith("screens/UiTrial.xml:2: There is no component 'Diagonal'"));
    }

    [Fact]
    public void A_rig_stands_on_its_feet_with_each_part_in_its_place()
    {
        _trial.Write("art/rigs.txt", "rig imp size=64 : body=ol=0 square^64,64 ; hat=square@0,-32,1^64,32");
        // A rig is used by its own name like a widget, without a widget file.
        _trial.Write("objects/Imp.xml", "<Object at='0 0'><Use widget='imp' name='figure'/></Object>");
        Assert.Empty(_trial.Build());
        _ = new World(new ManualTime());
        var body = _trial.Open().Find<Template>("Imp")!.Make(null).Find("figure/body")!;
        // Size 64 halves the 128 units of the drawing, and 40 units make a cell. Across, (32 - 64)
        // / 2 = -16. Upwards from the feet, (112 - 96) / 2 = 8. The width is 64 / 2 = 32.
        var area = body.Get<SpriteRenderer>()!.Sprite!.Area;
        // The square reaches from 32 to 96 of 128, and the feet stand at 112.
        Assert.Equal(-16 / 40f, body.WorldPosition.X + area.X, 0.02f);
        Assert.Equal(8 / 40f, body.WorldPosition.Y + area.Y, 0.02f);
        Assert.Equal(32 / 40f, area.Width, 0.02f);
    }

    [Fact]
    public void Clips_and_materials_are_there_by_name()
    {
        _trial.Write("art/clips.txt", "clip imp.walk 0.5 loop\n# steps\nbody y 0:0 1:-7\nclip imp.jump 1 once\nbody y 0:0 1:-40");
        _trial.Write("art/materials.txt", "Dissolve : Dissolve _Dissolve=1 _Edge=#ff8000 additive");
        _trial.Write("objects/Imp.xml", """
            <Object at="0 0">
              <Animator><states><Item name="walk" clip="imp.jump"/></states></Animator>
              <SpriteRenderer sprite="sun" material="Dissolve"/>
            </Object>
            """);
        Assert.Empty(_trial.Build());
        _ = new World(new ManualTime());
        var imp = _trial.Open().Find<Template>("Imp")!.Make(null);
        // A state is playing right after Make, before any frame. The state is called walk, but its
        // clip is the one its clip attribute names.
        Assert.Equal(("imp.jump", 1), (imp.Get<Animator>()!.State!.Clip!.Name, imp.Get<Animator>()!.State!.Clip!.Layers.Length));
        var material = imp.Get<SpriteRenderer>()!.Material!;
        // In #ff8000 red is 255 and green is 128, which gives 1 and 128 / 255.
        Assert.Equal((1, 1, 128 / 255f, true), (material.Get("_Dissolve").X, material.Get("_Edge").X, material.Get("_Edge").Y, material.Additive));
    }

    [Theory]
    [InlineData("<Animator><states><Item name='walk' clip='imp.run'/></states></Animator>", "no clip 'imp.run'")]
    [InlineData("<SpriteRenderer material='Glass'/>", "no material 'Glass'")]
    [InlineData("<Image picture='sun'/>", "has no field 'picture'")]
    [InlineData("<Image sprite='moon'/>", "no sprite 'moon'")]
    [InlineData("<Picture/>", "no component 'Picture'")]
    [InlineData("<Image fill='half'/>", "'half' is no number")]
    [InlineData("<Object name='a' rect='0 0 10'/>", "must be 4 numbers")]
    [InlineData("<Object name='a'/><Object name='a'/>", "two objects 'a'")]
    [InlineData("<LocalizedText guid='nothing'/>", "no text 'nothing'")]
    [InlineData("<Object><Label text='Start 1'/></Object>", "every language")]
    [InlineData("<Use widget='Sign' picture='moon'/>", "no sprite 'moon'")]
    [InlineData("<Use widget='Sign' colour='red'/>", "no argument 'colour'")]
    [InlineData("<Use widget='Button'/>", "no widget 'Button'")]
    [InlineData("<Use widget='Sign' post='oak'/>", "no widget 'oak1'")]
    [InlineData("<Image>", "'Image'")]
    public void A_mistake_is_named_where_it_was_written(string line, string message)
    {
        _trial.Write("screens/Broken.xml", $"<Object>\n{line}\n</Object>");
        Assert.Contains(_trial.Build(), x => x.StartsWith("screens/Broken.xml:") && x.Contains(message) && (x.Contains(":2: ") || line == "<Image>"));
    }

    [Fact]
    public void A_mistake_of_a_widget_is_named_in_its_own_file()
    {
        _trial.Write("widgets/Bad.xml", "<Widget>\n<Object>\n<Image colour='sky'/>\n</Object>\n</Widget>");
        _trial.Write("screens/One.xml", "<Use widget='Bad'/>");
        _trial.Write("screens/Two.xml", "<Use widget='Bad'/>");
        _trial.Write("objects/Two.xml", "<Object/>");
        // Two screens use Bad, yet its mistake comes once, as Collection accepts exactly two
        // entries. Screens and objects share their names, so the second Two is refused.
        Assert.Collection(_trial.Build(),
            first => Assert.StartsWith("objects/Two.xml:1: There is a template 'Two' in screens/Two.xml too.", first),
            second => Assert.StartsWith("widgets/Bad.xml:3: 'sky' is no colour.", second));
    }
}
