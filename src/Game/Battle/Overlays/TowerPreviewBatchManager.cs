/*
 * Draws one tower picture over each anchor that holds a slot, all through a single MarkRenderer.
 * Callers keep the number from Acquire and pass it to the setters, which only write into the slot;
 * Paint reads the slots anew whenever the renderer calls it. A change therefore needs no redraw
 * request, and a picture follows its anchor.
 */
namespace Game;

/// <summary>Small pictures of towers in those that make them.</summary>
public sealed class TowerPreviewBatchManager : Manager<TowerPreviewBatchManager>
{
    public const int InvalidSlot = -1;

    private const int SortingOrder = 1;

    // In cells.
    private const float Size = 1.3f;

    private static readonly uint s_untinted = Colour.White.Packed;

    private readonly MarkSlots<Slot> m_slots = new();

    private struct Slot
    {
        public SceneObject? Anchor;
        public Sprite? Picture;
        public bool IsHidden;
    }

    public static void ReleaseIfExists(int slot) => Peek?.m_slots.Release(slot);

    public static void DestroyIfExists() => Peek?.Object.Destroy();

    /// <returns>The number by which it is changed, or <see cref="InvalidSlot"/> without an anchor.</returns>
    public int Acquire(SceneObject? anchor, TowerType type)
    {
        // Checked before a slot is taken, so a call without an anchor leaves nothing to release.
        if (anchor == null)
        {
            return InvalidSlot;
        }
        var slot = m_slots.Acquire();
        m_slots[slot].Anchor = anchor;
        SetTowerType(slot, type);
        return slot;
    }

    public void SetTowerType(int slot, TowerType type)
    {
        if (m_slots.IsValid(slot))
        {
            m_slots[slot].Picture = AssetBundleManager.Instance.GetSprite($"tower_{TowerManager.GetTowerID(type, 1)}", AssetBundleName.Common);
        }
    }

    public void SetVisible(int slot, bool isVisible)
    {
        if (m_slots.IsValid(slot))
        {
            m_slots[slot].IsHidden = !isVisible;
        }
    }

    protected override void Registered()
    {
        var renderer = Object.Add<MarkRenderer>();
        (renderer.SortingLayer, renderer.Order) = (SortingLayer.Base, SortingOrder);
        renderer.Paint = Paint;
    }

    private void Paint(DrawList list)
    {
        for (var i = 0; i < m_slots.Count; i++)
        {
            // A slot that is passed over here keeps its number and shows again once its anchor is
            // active, its picture set and it is not hidden.
            if (m_slots[i] is { IsHidden: false, Picture: { } picture, Anchor: { IsActive: true } anchor })
            {
                // The longer side becomes 1.3 and the other keeps its proportion: 200 by 100 gives
                // 1.3 by 0.65 at an anchor scale of 1.
                var size = picture.Size * (Size / Math.Max(picture.Size.X, picture.Size.Y)) * anchor.WorldScale;
                list.AddPicture(picture, MarkDrawing.Around(anchor.WorldPosition, size), s_untinted);
            }
        }
    }
}
