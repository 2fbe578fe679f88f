/*
 * Checks the sparkle that a tap leaves on the screen. The constructor puts a ClickEffect template
 * into the Init bundle and then adds the layer that shows it. The test posts a pointer's way over
 * a button and reads the active effects from the layer's EffectRoot.
 */
using System.Numerics;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class TapEffectTests
{
    private readonly UiScene _scene = new();

    public TapEffectTests()
    {
        var effect = _scene.Read("ClickEffect", """<Object size="50 50"><Image hits="true"/></Object>""");
        AssetBundleManager.Instance.GetLocalBundle(AssetBundleName.Init).SetAsset(effect);
        UiScene.Place("taps", _scene.Canvas.Object).Add<BootstrapClickEffectLayer>();
    }

    private IEnumerable<Vector2> TapEffects() =>
        _scene.Canvas.Object.Find("taps/EffectRoot")!.Children.Where(effect => effect.ActiveSelf).Select(effect => effect.Position);

    /// <summary>
    /// A finger may stray by 15 but not by 16. The farthest point counts, so going 30 away and back
    /// is still a drag although it ends where it began.
    /// </summary>
    [Theory]
    [InlineData(15, 0, InputKind.PointerUp, 1)]
    [InlineData(16, 0, InputKind.PointerUp, 0)]
    [InlineData(30, 30, InputKind.PointerUp, 0)]
    [InlineData(0, 0, InputKind.PointerCancel, 0)]
    public void Every_tap_sparkles_but_no_drag(float away, float back, InputKind end, int effects)
    {
        _scene.World.Clock.Speed = 0;
        var button = UiScene.Place("button", _scene.Canvas.Object);
        var clicks = 0;
        ButtonEvent.Get(button).OnClick(() => clicks++);
        _scene.Pass(1);
        Vector2 start = new(100, 200);
        _scene.Post(InputKind.PointerDown, start);
        _scene.Post(InputKind.PointerMove, start + new Vector2(away, 0));
        var finish = start + new Vector2(away - back, 0);
        _scene.Post(end, finish);
        Assert.Equal(effects, TapEffects().Count());
        // Pointer positions count from the screen's corner and effects from its centre, hence the
        // (360, 720).
        Assert.All(TapEffects(), place => Assert.Equal(finish - new Vector2(360, 720), place, (a, b) => Vector2.Distance(a, b) < 0.01f));
        // The button judges for itself: it clicks even where the layer saw a drag, but not after a
        // cancel.
        Assert.Equal(end == InputKind.PointerUp ? 1 : 0, clicks);
        _scene.Pass(0.61);
        Assert.Empty(TapEffects());
    }
}
