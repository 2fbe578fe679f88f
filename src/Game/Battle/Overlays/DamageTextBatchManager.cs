using System.Numerics;

namespace Game;

/// <summary>Draws the numbers of all hits and heals. They move on in a pause, and outlive the battle.</summary>
public sealed class DamageTextBatchManager : Manager<DamageTextBatchManager>
{
    private const int MaxItems = 512;
    private const int MaxSpawnsPerFrame = 300;
    private const int SortingOrder = 5000;

    // After a hitch they do not skip their pop.
    private const float MaxAnimationDeltaTime = 0.033f;
    private const float GlyphScale = 0.5f;

    // The size of a hit that is nothing beside others.
    private const float LeastWeight = 0.65f;
    private const string SupportedCharacters = "0123456789.KMBT万亿兆京ACDEFGHIJLNOPQRSUVWXYZ垓秭穰";

    /// <summary>In cells. In a crowd nobody could read numbers that are closer together, and nobody would see the monsters.</summary>
    private static readonly Vector2 s_room = new(0.9f, 0.8f);

    private static readonly Vector2 m_referenceResolution = new(720, 1440);
    private static readonly Colour m_defaultColor = Colour.White;
    private static readonly Colour m_criticalColor = Colour.Parse("#fff072");

    // All live equally long, so the oldest is always the next to go.
    private readonly DamageTextItem[] m_items = new DamageTextItem[MaxItems];
    private int m_oldest;
    private int m_count;

    // Where in the field which of them came last.
    private readonly int[] m_lastNear = new int[1024];

    // Of the last moment.
    private BigNumber m_largest;
    private double m_largestTime;

    private double m_time;
    private int m_spawnFrame;
    private int m_spawnCountThisFrame;
    private NumberGlyphs? m_glyphs;

    public int GetActiveCount() => m_count;

    public void ShowDamageEffect(Vector2 worldPos, int number)
    {
        if (TryReserveDamageTextSlot(out var index))
        {
            Span<char> text = stackalloc char[16];
            number.TryFormat(text, out var length);
            Set(index, worldPos, text[..length], isCritical: false, weight: 1);
        }
    }

    /// <summary>The first eight characters, without those that have no picture; 0 when nothing is left.</summary>
    public void ShowDamageEffect(Vector2 worldPos, string? text)
    {
        if (!string.IsNullOrEmpty(text) && TryReserveDamageTextSlot(out var index))
        {
            Set(index, worldPos, text, isCritical: false, weight: 1);
        }
    }

    /// <summary>
    /// What one attacker does to one target within a moment is one number. Of those that would cover each other, the one that says most is
    /// seen.
    /// </summary>
    public void ShowDamageEffect(
        Vector2 worldPos, BigNumber number, bool isCritical = false, UnitAttributes? attacker = null, UnitAttributes? target = null)
    {
        if (target != null && !TryMakeRoom(worldPos, number, isCritical, attacker, target) || !TryReserveDamageTextSlot(out var index))
        {
            return;
        }
        Span<char> text = stackalloc char[BigNumber.LongestText];
        Set(index, worldPos, text[..number.WriteDisplay(text)], isCritical, WeightOf(number));
        (m_items[index].Amount, m_items[index].Attacker, m_items[index].Target) = (number, attacker, target);
        if (target != null)
        {
            LastNear(worldPos, 0, 0) = index;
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
        m_time += Math.Min(Clock.RealStep, MaxAnimationDeltaTime);
        while (m_count > 0 && m_time - m_items[m_oldest].StartTime >= DamageTextItem.Duration)
        {
            // Else it would hold the units of a battle that is over.
            m_items[m_oldest] = default;
            m_oldest = (m_oldest + 1) % MaxItems;
            m_count--;
        }
    }

    /// <summary>What one cannot read anyway is left out: too many at once, too many altogether.</summary>
    private bool TryReserveDamageTextSlot(out int index)
    {
        index = (m_oldest + m_count) % MaxItems;
        m_glyphs ??= NumberGlyphs.Load("DamageText_atlas", SupportedCharacters, GetSpriteNameForCharacter);
        if (m_glyphs == null)
        {
            return false;
        }
        if (m_spawnFrame != Clock.Frame)
        {
            (m_spawnFrame, m_spawnCountThisFrame) = (Clock.Frame, 0);
        }
        return m_spawnCountThisFrame++ < MaxSpawnsPerFrame && m_count < MaxItems;
    }

    /// <returns>False when it has become part of another number, or one that says more stands there.</returns>
    private bool TryMakeRoom(Vector2 place, BigNumber number, bool isCritical, UnitAttributes? attacker, UnitAttributes target)
    {
        var isFree = true;
        for (var i = 0; i < 9; i++)
        {
            ref var item = ref m_items[LastNear(place, i % 3 - 1, i / 3 - 1)];
            if (item.Target == null || m_time - item.StartTime > DamageTextItem.Moment
                || Math.Abs(item.WorldPos.X - place.X) >= s_room.X || Math.Abs(item.WorldPos.Y - place.Y) >= s_room.Y)
            {
                continue;
            }
            if (attacker != null && item.Attacker == attacker && item.Target == target)
            {
                Add(ref item, number, isCritical);
                return false;
            }
            isFree &= (isCritical, number).CompareTo((item.IsCritical, item.Amount)) > 0;
        }
        return isFree;
    }

    /// <summary>The place of the last number in an area as large as a number needs, or in one beside it. Far areas may share one.</summary>
    private ref int LastNear(Vector2 place, int right, int up)
    {
        var (x, y) = ((int)MathF.Floor(place.X / s_room.X) + right, (int)MathF.Floor(place.Y / s_room.Y) + up);
        return ref m_lastNear[(x + 32 * y) & (m_lastNear.Length - 1)];
    }

    private void Add(ref DamageTextItem item, BigNumber number, bool isCritical)
    {
        item.Amount += number;
        item.IsCritical |= isCritical;
        item.Weight = WeightOf(item.Amount);
        Span<char> text = stackalloc char[BigNumber.LongestText];
        item.SetText(m_glyphs!, text[..item.Amount.WriteDisplay(text)]);
    }

    private void Set(int index, Vector2 worldPos, ReadOnlySpan<char> text, bool isCritical, float weight)
    {
        ref var item = ref m_items[index];
        (item.WorldPos, item.IsCritical, item.Weight, item.StartTime) = (worldPos, isCritical, weight, m_time);
        item.SetText(m_glyphs!, text);
        m_count++;
    }

    /// <summary>Many small hits must not cover the few that count.</summary>
    private float WeightOf(BigNumber number)
    {
        if (number >= m_largest || m_time - m_largestTime > DamageTextItem.Duration)
        {
            (m_largest, m_largestTime) = (number, m_time);
        }
        return float.Lerp(LeastWeight, 1, number.GetRatio01(m_largest));
    }

    /// <summary>Critical hits over all others.</summary>
    private void Paint(DrawList list)
    {
        var unitsPerPixel = MarkDrawing.UnitsPerPixel(m_referenceResolution);
        Paint(list, unitsPerPixel, isCritical: false);
        Paint(list, unitsPerPixel, isCritical: true);
    }

    private void Paint(DrawList list, float unitsPerPixel, bool isCritical)
    {
        var colour = isCritical ? m_criticalColor : m_defaultColor;
        for (var i = 0; i < m_count; i++)
        {
            ref readonly var item = ref m_items[(m_oldest + i) % MaxItems];
            if (item.IsCritical == isCritical)
            {
                var elapsed = (float)(m_time - item.StartTime);
                m_glyphs!.Draw(list, item.Text, item.WorldPos + new Vector2(0, DamageTextItem.RisePixelsAt(elapsed) * unitsPerPixel),
                    item.ScaleAt(elapsed) * GlyphScale * unitsPerPixel, colour.WithAlpha(DamageTextItem.AlphaAt(elapsed)).Packed);
            }
        }
    }

    // The first nineteen are numbered.
    private static string GetSpriteNameForCharacter(char character) =>
        SupportedCharacters.IndexOf(character) is < 19 and var number ? $"c_36_2_{number}" : $"c_36_2_{character}";
}
