using Engine;

namespace Desktop;

/// <summary>What stands in every world before the game adds its own: the camera, the canvas and the land beside the frame.</summary>
static class MainScene
{
    public static void Fill(World world)
    {
        new SceneObject("MainCamera", world: world).Add<SceneView>();
        new SceneObject("Canvas", world: world).Add<Canvas>();
        new SceneObject("Scenery", world: world).Add<Scenery>().Picture = AssetPacks.Current.Find<Sprite>("bg.window");
    }
}
