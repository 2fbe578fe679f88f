namespace Engine;

/// <summary>Marks a cut-out figure with the size of the 128 box it was drawn in, in interface units, so that clips fit it.</summary>
public sealed class Figure : Component
{
    public const float DrawnSize = 128;

    [Authored] private float _size = DrawnSize;

    public float Size => _size;

    /// <summary>How long one unit of the drawing and its clips is in the world.</summary>
    public static float UnitInWorld(float size) => size / DrawnSize / Sprite.UnitsPerCell;
}
