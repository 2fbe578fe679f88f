using System.Numerics;

namespace Game;

/// <summary>Lies in the way until somebody clears it. Those that every land has look as they do there.</summary>
public sealed class TowerObstales : TowerBase
{
    protected override TowerLooks FindLooks()
    {
        if (Object.GetBelow<TowerLooks>() is { } own)
        {
            return own;
        }
        var things = AssetBundleManager.Instance.LoadLocalAsset<Template>(AssetBundleName.Battle, "RegionThings")!.Prototype;
        var thing = SceneCopy.Make(things.Find($"{TileMapHelper.Instance.Land} {m_towerData.ID}")!, Object);
        MirrorEveryOther(thing, TileMapHelper.Instance.WorldToCell(Object.WorldPosition));
        return thing.Get<TowerLooks>()!;
    }

    /// <summary>Neighbours never look the same way, so that a wall of them does not seem stamped.</summary>
    public static void MirrorEveryOther(SceneObject thing, (int X, int Y) cell) =>
        thing.Scale = new Vector2((cell.X + cell.Y) % 2 == 0 ? 1 : -1, 1);

    protected override bool CheckTransitionToAttacking() => false;
}
