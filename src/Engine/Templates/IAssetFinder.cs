namespace Engine;

/// <summary>Finds pictures, sounds, materials and other assets by the names that templates use.</summary>
public interface IAssetFinder
{
    /// <summary>Null when there is no such asset.</summary>
    object? Find(Type type, string name);
}
