/*
 * Checks how backgrounds fit their window, how a listener shows and hides the scene behind the
 * screens, and how cells pop in one by one. The tests build their objects directly under the
 * scene's canvas, or without a parent for the listener, let frames pass and compare sizes, scales
 * and flags. xUnit makes a new instance for each case, so the scene starts fresh and Dispose ends
 * it.
 */
using System.Numerics;

namespace Game.Tests.Ui;

[Collection(StaticServices.Name)]
public sealed class FittingTests : IDisposable
{
    private readonly UiScene m_scene = new();

    public void Dispose() => m_scene.Dispose();

    /// <summary>
    /// The smaller of the two ratios wins, so the picture fits inside. For 1536 x 2048 they are
    /// 1.42 and 1.07; 1080 x 1.07 gives a width of 1152, which is 384 less than the parent. The
    /// shape comes from the sprite's Size, as the texture is a single pixel.
    /// </summary>
    [Theory]
    [InlineData(1080, 2400, 0, -480)]
    [InlineData(1536, 2048, -384, 0)]
    public void A_background_keeps_the_shape_of_its_picture(float width, float height, float extraWidth, float extraHeight)
    {
        SceneObject parent = new("parent", m_scene.Canvas.Object);
        parent.Add<Box>().ExtraSize = new Vector2(width, height);
        SceneObject background = UiScene.Place("background", parent);
        background.Add<Image>().Sprite = new Sprite
        {
            Name = "picture",
            Texture = new Texture("t", 1, 1, new byte[4]),
            Uv = default,
            Size = new Vector2(1080, 1920),
        };
        background.Add<BackgroundFitter>();
        m_scene.Pass(0.1);
        Assert.Equal(extraWidth, background.Box!.ExtraSize.X, 0.5f);
        Assert.Equal(extraHeight, background.Box!.ExtraSize.Y, 0.5f);
    }

    [Fact]
    public void A_scaled_background_covers_every_window()
    {
        SceneObject background = new("background", m_scene.Canvas.Object);
        background.Add<Box>().ExtraSize = new Vector2(720, 1440);
        background.Add<UIScaleBackground>();
        m_scene.Pass(0.1);
        Assert.Equal(Vector2.One, background.Scale);
        // The window is now 2.5 times as high as wide and the box twice, so the scale has to be
        // 2.5 / 2 = 1.25.
        m_scene.World.Screen.Resize(360, 900);
        m_scene.Pass(0.1);
        Assert.Equal((1.25f, Vector2.Zero), (background.Scale.X, background.Box!.Offset));
    }

    [Fact]
    public void The_scene_follows_hall_and_battle()
    {
        SceneObject background = new("background");
        UIListener listener = new SceneObject("listener").Add<UIListener>();
        listener.backgroundObject = background;
        EventManager.sendEvent(EventName.System_In_GameScene, 1, 2);
        Assert.False(background.ActiveSelf);
        EventManager.sendEvent(EventName.System_EnterHall);
        Assert.True(background.ActiveSelf);
        // No loadingObject was assigned, so the event ends in a log line and not in an exception.
        EventManager.sendEvent(EventName.UI_Loading_Show);
        Assert.Contains("loadingObject is not assigned", m_scene.Lines[^1]);
        // A listener that is switched off no longer hears events, so the background stays as it
        // was.
        listener.Object.SetActive(false);
        EventManager.sendEvent(EventName.System_In_GameScene, 1, 2);
        Assert.True(background.ActiveSelf);
    }

    [Fact]
    public void Elements_pop_in_one_after_another_without_moving()
    {
        List<SceneObject?> cells = [.. Enumerable.Range(0, 4).Select(i => new SceneObject("cell" + i, m_scene.Canvas.Object)), null];
        cells.ForEach(cell => cell?.Add<Box>());
        cells[1]!.SetActive(false);
        Vector2 corner = cells[0]!.ToWorldPoint(cells[0]!.Box!.Rect.Min);

        // Prepare shrinks the cells to nothing and Play brings them back in turn. Null entries are
        // passed over, and the inactive cell is not played, so it ends at 0.
        UiSequentialPopupAnimator.Prepare(cells, new Vector2(0.5f, 0));
        Assert.Equal(Vector2.Zero, cells[3]!.Scale);
        UiSequentialPopupAnimator.Play(cells, new Vector2(0.5f, 0));
        m_scene.Pass(0);
        m_scene.Pass(0.1);
        Assert.True(cells[0]!.Scale.X > cells[2]!.Scale.X && cells[2]!.Scale.X > 0);
        Assert.Equal(0, cells[3]!.Scale.X);
        m_scene.Pass(0.25);
        Assert.Equal([1, 0, 1, 1], cells.Take(4).Select(cell => cell!.Scale.X));
        // Scaling about another pivot would shift a cell, so its corner is compared with the place
        // measured before Prepare.
        Assert.Equal(corner, cells[0]!.ToWorldPoint(cells[0]!.Box!.Rect.Min));
    }
}
