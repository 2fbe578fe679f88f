namespace Engine.Tests;

/// <summary>For templates that name no pictures or sounds.</summary>
internal sealed class NoAssets : IAssetFinder
{
    public object? Find(Type type, string name) => null;
}
