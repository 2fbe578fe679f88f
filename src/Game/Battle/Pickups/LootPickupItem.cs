using System.Numerics;

namespace Game;

/// <summary>An item that hops out of a chest or a beaten monster. The player owns it already; this one is for the eyes.</summary>
public sealed class LootPickupItem : PickupItemBase
{
    private const float PopHeight = 1.4f;
    private const float FallDuration = 0.36f;
    private const float LandBounceDuration = 0.08f;
    private const float LandBounceScale = 1.08f;
    private const float DropRadius = 1;
    private const float StartScale = 0.78f;

    private Vector2 m_target;
    private float m_height;

    /// <param name="extra">The id of the item, and where it comes down if that is not up to luck. Without any it hops in its place.</param>
    protected override void OnInit(float[] extra)
    {
        m_target = Object.WorldPosition;
        m_height = PopHeight * Chance.Looks.Between(0.85f, 1.15f);
        if (extra is [var item, ..])
        {
            m_sprite.Sprite = AssetBundleManager.Instance.GetItemSprite((int)item);
            m_target = extra is [_, var x, var y, ..] ? new Vector2(x, y) : m_target + Chance.Looks.InCircle(DropRadius);
        }
    }

    protected override bool Drop(Vector2 start, float seconds)
    {
        var fall = Math.Min(seconds / FallDuration, 1);
        var over = (start + m_target) / 2 + new Vector2(0, m_height);
        Object.WorldPosition = CurrencyFlyIcon.EvaluateQuadraticBezier(start, over, m_target, fall);
        var bounce = Math.Max(seconds - FallDuration, 0) / LandBounceDuration;
        Object.Scale = new Vector2(bounce switch
        {
            0 => float.Lerp(StartScale, 1, EaseCurve.At(Ease.OutBack, fall)),
            < 1 => float.Lerp(1, LandBounceScale, EaseCurve.At(Ease.OutQuad, bounce)),
            < 2 => float.Lerp(LandBounceScale, 1, EaseCurve.At(Ease.InQuad, bounce - 1)),
            _ => 1,
        });
        return bounce < 2;
    }

    protected override void OnApply()
    {
    }
}
