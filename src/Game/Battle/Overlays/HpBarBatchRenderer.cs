/*
 * Keeps the state of each bar in a numbered slot and draws them all in one component. A holder
 * acquires a number, passes it to the setters, and releases it at the end; setters ignore numbers
 * that are not lent. The setters only store values: LateUpdate moves the shown fill and the flash
 * along with time, and Draw turns visible slots into pictures.
 */
using System.Numerics;

namespace Game;

/// <summary>Draws the health bars of all units. Units hold theirs by an <see cref="HpProgress"/>.</summary>
public sealed class HpBarBatchRenderer : WorldGraphic
{
    private const float FlashDuration = 0.25f;

    // Parts of a whole bar in a second.
    private const float SmoothSpeed = 3;

    private static readonly Vector2 m_referenceResolution = new(1080, 1920);

    [Authored] private List<HpBarStyle> m_styles = [];

    /// <summary>
    /// An acquired slot starts zeroed: hidden, of style 0, empty and at the origin. Released slots
    /// are zeroed too, so the loops below may run over them without drawing anything.
    /// </summary>
    private readonly MarkSlots<Slot> m_slots = new();

    private struct Slot
    {
        public bool IsVisible;
        public int Style;
        public float Fill;

        /// <summary>Follows the fill.</summary>
        public float DisplayFill;

        /// <summary>Above 1 it flashes; then it rests, since one has to see the colour too.</summary>
        public float Flash;
        public Vector2 Centre;
    }

    public int Acquire() => m_slots.Acquire();

    public void Release(int index) => m_slots.Release(index);

    public void SetStyle(int index, int style)
    {
        if (m_slots.IsValid(index))
        {
            m_slots[index].Style = Math.Clamp(style, 0, m_styles.Count - 1);
        }
    }

    /// <param name="resetDisplay">Shows it at once.</param>
    public void SetFill(int index, float fill, bool resetDisplay)
    {
        if (m_slots.IsValid(index))
        {
            ref var slot = ref m_slots[index];
            slot.Fill = Math.Clamp(fill, 0, 1);
            // Without a reset the old shown fill stays, and LateUpdate lets it glide to the new
            // one.
            slot.DisplayFill = resetDisplay ? slot.Fill : slot.DisplayFill;
        }
    }

    public void SetPosition(int index, Vector2 worldPoint)
    {
        if (m_slots.IsValid(index))
        {
            m_slots[index].Centre = worldPoint;
        }
    }

    public void SetVisible(int index, bool isVisible)
    {
        if (m_slots.IsValid(index))
        {
            m_slots[index].IsVisible = isVisible;
        }
    }

    public void Flash(int index)
    {
        if (m_slots.IsValid(index))
        {
            ref var flash = ref m_slots[index].Flash;
            // Counts from 2 down to 0 in two spans of FlashDuration, so 0.25 s of flash and 0.25 s
            // of rest. Hits within that half second do not restart it, and steady fire cannot keep
            // the bar white.
            flash = flash > 0 ? flash : 2;
        }
    }

    /// <summary>Rank by rank, so that leaders are never covered.</summary>
    public override void Draw(DrawList list, float alpha)
    {
        var unitsPerPixel = MarkDrawing.UnitsPerPixel(m_referenceResolution);
        for (var style = 0; style < m_styles.Count; style++)
        {
            for (var i = 0; i < m_slots.Count; i++)
            {
                ref readonly var slot = ref m_slots[i];
                if (slot.IsVisible && slot.Style == style)
                {
                    Draw(list, slot, m_styles[style], unitsPerPixel);
                }
            }
        }
    }

    protected override void LateUpdate()
    {
        for (var i = 0; i < m_slots.Count; i++)
        {
            ref var slot = ref m_slots[i];
            slot.Flash = Math.Max(0, slot.Flash - Clock.Step / FlashDuration);
            var step = SmoothSpeed * Clock.Step;
            // Moves at most one step and never past the goal. At 3 bars a second, a fall from 1 to
            // 0.4 takes 0.2 s.
            slot.DisplayFill += Math.Clamp(slot.Fill - slot.DisplayFill, -step, step);
        }
    }

    private static void Draw(DrawList list, in Slot slot, HpBarStyle style, float unitsPerPixel)
    {
        var pixel = unitsPerPixel * style.scale;
        var bar = MarkDrawing.Around(slot.Centre, style.background.Size * pixel);
        // Only the part above 1 is whiteness: 1.4 gives 0.4, while 0.8 belongs to the rest and
        // gives 0.
        var flash = Math.Max(slot.Flash - 1, 0);
        list.AddPicture(style.background, bar, style.bgTint.Packed, flash);
        if (style.fill != null && slot.DisplayFill > 0)
        {
            var area = MarkDrawing.Around(slot.Centre + style.fillOffset * pixel, style.SizeOf(style.fill) * pixel);
            // The area is that of a full bar; the shown fill cuts it off at the right, so the
            // picture is not squeezed.
            list.AddPicture(style.fill, area, style.fillTint.Packed, flash, slot.DisplayFill);
        }
        if (style.icon != null)
        {
            var size = style.icon.Size * pixel;
            var corner = bar.Min + style.iconOffset * pixel;
            list.AddPicture(style.icon, new Rect(corner.X, corner.Y, size.X, size.Y), style.iconTint.Packed);
        }
    }
}
