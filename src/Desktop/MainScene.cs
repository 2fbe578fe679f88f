using Engine;
using Game;

namespace Desktop;

/// <summary>What stands in every world before the game adds its own: the camera, the canvas and the land beside the frame.</summary>
internal static class MainScene
{
    public static void Fill(World world)
    {
        var camera = new SceneObject("MainCamera", world: world);
        camera.Add<SceneView>();
        camera.Add<BackgroundAdapt>();
        camera.Add<BattleCameraFollow>();
        camera.Add<BoardShake>();
        var canvas = new SceneObject("Canvas", world: world);
        canvas.Add<Canvas>();
        canvas.Box!.Sides = Sides.Swap;
        // Every layer of screens is a copy of it.
        new SceneObject("UiRoot", canvas, active: false).Add<Box>().FillParent();
        AddMarks(canvas);
        var scenery = new SceneObject("Scenery", world: world).Add<Scenery>();
        scenery.Picture = AssetPacks.Current.Find<Sprite>("bg.window");
        scenery.Moving = AssetPacks.Current.Find<Template>("WindowLand");
        PersianTmpTextInstaller.Register();
    }

    /// <summary>What stands over places of the board lies below all screens.</summary>
    private static void AddMarks(SceneObject canvas)
    {
        var marks = AddSheet("Marks", canvas);
        marks.Box!.Sides = Sides.Keep;
        marks.Add<EffectTextRootCameraOffset>();
        AddSheet("Rings", marks).Add<CDProgressManager>();
        AddSheet("Debuffs", marks).Add<DebuffViewManager>();
        AddSheet("Arrows", marks).Add<EffectTowerUpManager>();
    }

    private static SceneObject AddSheet(string name, SceneObject parent)
    {
        var sheet = new SceneObject(name, parent);
        sheet.Add<Box>().FillParent();
        return sheet;
    }
}
