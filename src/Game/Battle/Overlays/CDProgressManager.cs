namespace Game;

/// <summary>Lends rings to towers that get ready.</summary>
public sealed class CDProgressManager : Manager<CDProgressManager>
{
    public CDProgress CreateCDPrefab() => new SceneObject("CDView").Add<CDProgress>();

    public void Reuse(CDProgress ring) => ring.Object.Destroy();
}
