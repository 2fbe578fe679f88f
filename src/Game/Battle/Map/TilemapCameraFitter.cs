namespace Game;

/// <summary>Lets the camera beside it see a number of cells from the left edge of the screen to the right one.</summary>
public sealed class TilemapCameraFitter : Component
{
    public int visibleTileCountX = 18;

    /// <summary>Other sizes of cells on the interface follow.</summary>
    public void FitCameraToTilemap()
    {
        Get<Camera>()!.HalfHeight = visibleTileCountX / 2f * World.Screen.Height / World.Screen.Width;
        GlobalData.Instance.GridSize = Template.DesignSize.X / visibleTileCountX;
    }
}
