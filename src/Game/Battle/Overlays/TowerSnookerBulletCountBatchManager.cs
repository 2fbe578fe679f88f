/*
 * Draws a number over each anchor that holds a slot and lets it swell for a moment on request.
 * Acquire loads the digit pictures once and hands out slot numbers; the setters write into the
 * slots. LateUpdate moves each slot's pop clock on, and Paint turns that clock into a size, so the
 * pop needs no state besides PopElapsed. Paint relies on slots coming only from Acquire, after the
 * digits are loaded.
 */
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
    /// <summary>
    /// Floor for scales and durations. The durations are divisors in CalculatePopMultiplier, so
    /// they must not reach zero.
    /// </summary>
    private const float Least = 0.01f;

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
        public float Scale;
        public bool IsVisible;
        public float PopScale;
        public float PopInDuration;
        public float PopOutDuration;
        /// <summary>
        /// Seconds since the pop began. From PopDuration on the number rests, though this goes on
        /// growing.
        /// </summary>
        public float PopElapsed;

        public readonly float PopDuration => PopInDuration + PopOutDuration;
    }

    public static void ReleaseIfExists(int slot) => Peek?.m_slots.Release(slot);

    public static void DestroyIfExists() => Peek?.Object.Destroy();

    /// <param name="localOffset">Where its middle is, seen from the anchor.</param>
    /// <returns>The number by which it is changed, or <see cref="InvalidSlot"/> while there are no pictures of digits.</returns>
    public int Acquire(SceneObject anchor, Vector2 localOffset, int count, float scale = 1)
    {
        // Tried again at each call until it succeeds, then kept for all slots.
        m_glyphs ??= NumberGlyphs.Load("SnookerText_atlas", "0123456789", static digit => $"snooker_text_{digit}");
        if (m_glyphs == null)
        {
            return InvalidSlot;
        }
        var slot = m_slots.Acquire();
        m_slots[slot] = new Slot { Anchor = anchor, LocalOffset = localOffset, Count = count, IsVisible = true };
        SetScale(slot, scale);
        // The new slot has PopElapsed 0 and durations of 0, which SetAnimation takes for resting.
        // It moves the clock to the end, 0.08 + 0.12 = 0.2, so a new number appears without a pop.
        SetAnimation(slot, PopScale, PopInDuration, PopOutDuration);
        return slot;
    }

    public void SetCount(int slot, int count, bool playAnimation)
    {
        if (m_slots.IsValid(slot))
        {
            m_slots[slot].Count = count;
            // Zero starts the pop from the beginning, even if the count is the same as before.
            // Without animation a pop that is under way runs on with the new number.
            m_slots[slot].PopElapsed = playAnimation ? 0 : m_slots[slot].PopElapsed;
        }
    }

    /// <summary>How a number pops. One that rests goes on resting.</summary>
    /// <param name="popScale">At its largest, beside its usual size.</param>
    public void SetAnimation(int slot, float popScale, float popInDuration, float popOutDuration)
    {
        if (m_slots.IsValid(slot))
        {
            ref var counter = ref m_slots[slot];
            // Has to be read before the durations change. A number resting at 0.2 would otherwise
            // fall back into the middle of a pop when the durations grow to 0.6 together.
            var rests = counter.PopElapsed >= counter.PopDuration;
            counter.PopScale = Math.Max(popScale, 1);
            counter.PopInDuration = Math.Max(popInDuration, Least);
            counter.PopOutDuration = Math.Max(popOutDuration, Least);
            counter.PopElapsed = rests ? counter.PopDuration : counter.PopElapsed;
        }
    }

    public void SetScale(int slot, float scale)
    {
        if (m_slots.IsValid(slot))
        {
            m_slots[slot].Scale = Math.Max(scale, Least);
        }
    }

    public void SetVisible(int slot, bool isVisible)
    {
        if (m_slots.IsValid(slot))
        {
            m_slots[slot].IsVisible = isVisible;
        }
    }

    /// <summary>Puts it over somebody else.</summary>
    public void SetAnchor(int slot, SceneObject anchor, Vector2 localOffset)
    {
        if (m_slots.IsValid(slot))
        {
            (m_slots[slot].Anchor, m_slots[slot].LocalOffset) = (anchor, localOffset);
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
            // Hidden slots are counted on as well, so a pop can run out unseen. A frame of half a
            // second moves it by 0.033 only.
            m_slots[i].PopElapsed += Math.Min(Clock.Step, MaxAnimationDeltaTime);
        }
    }

    private void Paint(DrawList list)
    {
        // Enough for any count: negative ones are shown as 0, and the largest int has ten digits.
        Span<char> text = stackalloc char[16];
        Span<byte> digits = stackalloc byte[16];
        var unitsPerPixel = MarkDrawing.UnitsPerPixel(m_referenceResolution);
        for (var i = 0; i < m_slots.Count; i++)
        {
            ref readonly var slot = ref m_slots[i];
            if (slot.IsVisible && slot.Anchor.IsAlive() && slot.Anchor.IsActive)
            {
                Math.Max(slot.Count, 0).TryFormat(text, out var length);
                length = m_glyphs!.Write(text[..length], digits);
                var scale = unitsPerPixel * slot.Scale * CalculatePopMultiplier(slot);
                m_glyphs.DrawCentred(list, digits[..length], slot.Anchor.ToWorldPoint(slot.LocalOffset), scale, s_untinted);
            }
        }
    }

    /// <summary>Grows fast, shrinks faster and then rests.</summary>
    private static float CalculatePopMultiplier(in Slot slot)
    {
        // With the usual values, 0.04 seconds is half of the way in; OutQuad makes 0.75 of it, and
        // the size is 1 + 0.35 * 0.75 = 1.2625.
        if (slot.PopElapsed < slot.PopInDuration)
        {
            return float.Lerp(1, slot.PopScale, EaseCurve.At(Ease.OutQuad, slot.PopElapsed / slot.PopInDuration));
        }
        // Held at 1 because PopElapsed runs on past the end; the multiplier then stays 1.
        var back = Math.Min((slot.PopElapsed - slot.PopInDuration) / slot.PopOutDuration, 1);
        // OutBack overshoots 1 before it settles. Without the limit a value of 1.1 would shrink
        // the number to 0.965 of its usual size.
        return float.Lerp(slot.PopScale, 1, Math.Min(EaseCurve.At(Ease.OutBack, back), 1));
    }
}
