namespace Engine;

/// <summary>
/// Takes drags that start on its object, or on something below it that takes none itself. A drag stays with its object until the
/// release, whatever happens to the object meanwhile.
/// </summary>
public interface IDragHandler
{
    /// <summary>The pointer went down; a drag may follow.</summary>
    void OnPotentialDrag(PointerEvent pointer) { }

    void OnBeginDrag(PointerEvent pointer);

    /// <summary>Follows the begin at once, then comes with every move.</summary>
    void OnDrag(PointerEvent pointer);

    void OnEndDrag(PointerEvent pointer);
}
