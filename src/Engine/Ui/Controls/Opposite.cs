namespace Engine;

/// <summary>Shows one object exactly while another one is hidden, for code that only switches one of the two.</summary>
public sealed class Opposite : Component
{
    [Authored] private SceneObject? _of;
    [Authored] private SceneObject? _shown;

    protected override void LateUpdate() => _shown?.SetActive(!_of!.ActiveSelf);
}
