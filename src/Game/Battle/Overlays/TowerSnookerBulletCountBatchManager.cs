using System.Numerics;

namespace Game;

/// <summary>Says over towers how many balls wait in them. A number pops when it changes.</summary>
public sealed class TowerSnookerBulletCountBatchManager : Manager<TowerSnookerBulletCountBatchManager>
{
    public const int InvalidSlot = -1;

    private const int SortingOrder = 4500;
    private const float PopScale = 1.35f;
    private const float PopInDuration = 0.08f;
    private const float PopOutDuration = 0.12f;

    // After a hitch they do not skip their pop.
    private const float MaxAnimationDeltaTime = 0.033f;

    private static readonly Vector2 m_referenceResolution = new(720, 1440);
    private static readonly uint s_untinted = Colour.White.Packed;

    private readonly MarkSlots<Slot> m_slots = new();
    private NumberGlyphs? m_glyphs;

    private struct Slot
    {
        public SceneObject? Anchor;
        public Vector2 LocalOffset;
        public int Count;
        public float PopElapsed;
    }

    public static void ReleaseIfExists(int slot) => Peek?.m_slots.Release(slot);

    public static void DestroyIfExists() => Peek?.Object.Destroy();

    /// <param name="localOffset">Where its middle is, seen from the anchor.</param>
    /// <returns>The number by which it is changed, or <see cref="InvalidSlot"/> while there are no pictures of digits.</returns>
    public int Acquire(SceneObject anchor, Vector2 localOffset, int count)
    {
        m_glyphs ??= NumberGlyphs.Load("SnookerText_atlas", "0123456789", static digit => $"snooker_text_{digit}");
        if (m_glyphs == null)
        {
            return InvalidSlot;
        }
        var slot = m_slots.Acquire();
        m_slots[slot] = new Slot { Anchor = anchor, LocalOffset = localOffset, Count = count, PopElapsed = PopInDuration + PopOutDuration };
        return slot;
    }

    public void SetCount(int slot, int count, bool playAnimation)
    {
        if (m_slots.IsValid(slot))
        {
            m_slots[slot].Count = count;
            m_slots[slot].PopElapsed = playAnimation ? 0 : m_slots[slot].PopElapsed;
        }
    }

    protected override void Registered()
    {
        var renderer = Object.Add<MarkRenderer>();
        (renderer.SortingLayer, renderer.Order) = (SortingLayer.TextUp, SortingOrder);
        renderer.Paint = Paint;
    }

    protected override void LateUpdate()
    {
        for (var i = 0; i < m_slots.Count; i++)
        {
            m_slots[i].PopElapsed += Math.Min(Clock.Step, MaxAnimationDeltaTime);
        }
    }

    private void Paint(DrawList list)
    {
        Span<char> text = stackalloc char[16];
        Span<byte> digits = stackalloc byte[16];
        var unitsPerPixel = MarkDrawing.UnitsPerPixel(m_referenceResolution);
        for (var i = 0; i < m_slots.Count; i++)
        {
            ref readonly var slot = ref m_slots[i];
            if (slot.Anchor.IsAlive() && slot.Anchor.IsActive)
            {
                slot.Count.TryFormat(text, out var length);
                length = m_glyphs!.Write(text[..length], digits);
                var scale = unitsPerPixel * CalculatePopMultiplier(slot.PopElapsed);
                m_glyphs.DrawCentred(list, digits[..length], slot.Anchor.ToWorldPoint(slot.LocalOffset), scale, s_untinted);
            }
        }
    }

    /// <summary>Grows fast, shrinks faster and then rests.</summary>
    private static float CalculatePopMultiplier(float elapsed)
    {
        if (elapsed < PopInDuration)
        {
            return float.Lerp(1, PopScale, EaseCurve.At(Ease.OutQuad, elapsed / PopInDuration));
        }
        var back = Math.Min((elapsed - PopInDuration) / PopOutDuration, 1);
        return float.Lerp(PopScale, 1, Math.Min(EaseCurve.At(Ease.OutBack, back), 1));
    }
}
