/*
 * Checks how two kinds of background fit their surroundings and how UIListener switches the scene
 * background. The size tests build a box, add the component and pass a frame, because the result
 * can be read only after that. The listener test sends static events and needs no frame.
 */
using System.Numerics;

namespace Game.Tests;

/// <summary>
/// EventManager is static. xUnit does not run tests of one collection at the same time, so their
/// events do not mix.
/// </summary>
[Collection(StaticServices.Name)]
public sealed class BackgroundTests
{
    private readonly UiScene _scene = new();

    /// <summary>
    /// The picture is 1080 by 1920 and must fit whole into its parent, and the extra size is the
    /// difference from the parent. At 1536 by 2048 the height limits it: 2048 * 1080 / 1920 = 1152,
    /// which is 384 less than 1536.
    /// </summary>
    [Theory]
    [InlineData(1080, 2400, 0, -480)]
    [InlineData(1536, 2048, -384, 0)]
    public void A_background_keeps_the_shape_of_its_picture(float width, float height, float extraWidth, float extraHeight)
    {
        SceneObject parent = new("parent", _scene.Canvas.Object);
        parent.Add<Box>().ExtraSize = new Vector2(width, height);
        var background = UiScene.Place("background", parent);
        background.Add<Image>().Sprite = new Sprite
        {
            Name = "picture",
            Texture = new Texture("t", 1, 1, new byte[4]),
            Uv = default,
            Size = new Vector2(1080, 1920),
        };
        background.Add<BackgroundFitter>();
        _scene.Pass(0.1);
        Assert.Equal(extraWidth, background.Box!.ExtraSize.X, 0.5f);
        Assert.Equal(extraHeight, background.Box!.ExtraSize.Y, 0.5f);
    }

    [Fact]
    public void A_scaled_background_covers_every_window()
    {
        SceneObject background = new("background", _scene.Canvas.Object);
        background.Add<Box>().ExtraSize = new Vector2(720, 1440);
        background.Add<UIScaleBackground>();
        _scene.Pass(0.1);
        Assert.Equal(Vector2.One, background.Scale);
        // The new window is 2.5 times as high as it is wide. At a width of 720 that asks for a
        // height of 1800, and 1800 / 1440 gives the scale 1.25.
        _scene.World.Screen.Resize(360, 900);
        _scene.Pass(0.1);
        Assert.Equal((1.25f, Vector2.Zero), (background.Scale.X, background.Box!.Offset));
    }

    [Fact]
    public void The_scene_follows_hall_and_battle()
    {
        SceneObject background = new("background");
        var listener = new SceneObject("listener").Add<UIListener>();
        listener.backgroundObject = background;
        EventManager.sendEvent(EventName.System_In_GameScene, 1, 2);
        Assert.False(background.ActiveSelf);
        EventManager.sendEvent(EventName.System_EnterHall);
        Assert.True(background.ActiveSelf);
        // The listener has no loadingObject, which must end in a line in the log and not in an
        // exception.
        EventManager.sendEvent(EventName.UI_Loading_Show);
        Assert.Contains("loadingObject is not assigned", _scene.Lines[^1]);
        // A listener that is switched off gets no events, so the event that hid the background
        // before now leaves it shown.
        listener.Object.SetActive(false);
        EventManager.sendEvent(EventName.System_In_GameScene, 1, 2);
        Assert.True(background.ActiveSelf);
    }
}
