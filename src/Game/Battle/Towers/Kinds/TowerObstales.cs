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
        return SceneCopy.Make(things.Find($"{TileMapHelper.Instance.Land} {m_towerData.ID}")!, Object).Get<TowerLooks>()!;
    }

    protected override bool CheckTransitionToAttacking() => false;
}
