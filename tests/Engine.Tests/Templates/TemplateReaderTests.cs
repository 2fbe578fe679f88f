/*
 * Checks the way from markup to a living object: the reader turns the text into a template and
 * collects what it could not understand in Problems, and Make builds a copy below a canvas. The
 * component types of this assembly are registered before reading, so that the markup can name
 * Befriended. Problems do not stop the rest of the template from being read.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class TemplateReaderTests
{
    private sealed class Befriended : Component
    {
        [Authored] private SceneObject? _friend;

        public SceneObject? Friend => _friend;

        [Runtime] public bool WasComplete;

        /// <summary>
        /// Created notes whether the reference was there at that moment, which a look at Friend
        /// after Make could not tell.
        /// </summary>
        protected override void Created() => WasComplete = _friend is not null;
    }

    [Fact]
    public void Template_sets_fields_and_its_copies_refer_to_themselves()
    {
        var world = new World(new ManualTime());
        ComponentTypes.Register(typeof(TemplateReaderTests).Assembly);
        var reader = new TemplateReader(new NoAssets(), world);
        var template = reader.Read("screen", """
            <Object>
              <Object name="panel (1)" rect="60 100 600 200" stick="centre top"><Befriended friend="#panel (1)/close@"/>
                <Object name="close@" size="80 80" stick="right top"/>
              </Object>
              <Befriended freind="#panel (1)"/>
              <Befriended friend="#nowhere"/>
            </Object>
            """)!;

        // Lines count from 1 within the markup, and splitting at the quote mark takes the first
        // quoted word of the message.
        Assert.Equal([(5, "freind"), (6, "nowhere")], reader.Problems.Select(x => (x.Where.Line, x.Text.Split('\'')[1])));
        var canvas = new SceneObject("canvas");
        canvas.Add<Box>().ExtraSize = new Vector2(720, 1600);
        var copy = template.Make(canvas);
        var panel = copy.Find("panel (1)")!;
        Assert.Same(panel.Find("close@"), panel.Get<Befriended>()!.Friend);
        Assert.True(panel.Get<Befriended>()!.WasComplete);
        // 100 below the upper edge, on a taller canvas too; the cross keeps to the panel's corner
        Assert.Equal(new Vector2(0, 800 - 100 - 100), panel.Position);
        // Half the panel less half the cross, measured from the panel's middle: 300 - 40 = 260 to
        // the right and 100 - 40 = 60 up.
        Assert.Equal(new Vector2(300 - 40, 100 - 40), panel.Find("close@")!.Position);
    }
}
