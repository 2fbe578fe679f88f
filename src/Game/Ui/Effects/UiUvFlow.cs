/*
 * Sends a flow texture, its look and a moving offset to the material that UiMaterialEffect puts on
 * the Image. ApplyStaticProperties sends all but the offset, and each setter calls it again so
 * that a change reaches the material at once. The offset has its own path: Play sets it to the
 * start, Advance adds speed times seconds, and MoveTo wraps, stores and sends it.
 */
using System.Numerics;

namespace Game;

/// <summary>Lets a second picture scroll across the first.</summary>
public sealed class UiUvFlow() : UiMaterialEffect("UI/UvFlow")
{
    [Authored] private Sprite? m_flowTexture;

    /// <summary>Widths and heights of the scrolling picture a second.</summary>
    [Authored] private Vector2 m_speed = new(0.18f, 0);

    [Authored] private Vector2 m_tiling = Vector2.One;
    [Authored] private Vector2 m_startOffset;
    [Authored] private bool m_useImageUv;

    /// <summary>Only a part of the scrolling picture is used.</summary>
    [Authored] private bool m_usePixelRect;

    [Authored] private Rect m_pixelRect = new(0, 0, 110, 110);
    [Authored] private float m_rotation;
    [Authored] private Colour m_flowColor = Colour.White;
    [Authored] private float m_intensity = 0.7f;
    [Authored] private bool m_showOriginalImage = true;
    [Authored] private bool m_preserveFlowTextureColor;
    [Authored] private bool m_maskByGraphicAlpha = true;

    private Vector2 m_offset;

    public void SetFlowTexture(Sprite? texture)
    {
        m_flowTexture = texture;
        ApplyStaticProperties();
    }

    public void SetUseImageUv(bool useImageUv)
    {
        m_useImageUv = useImageUv;
        ApplyStaticProperties();
    }

    public void SetPreserveFlowTextureColor(bool preserveFlowTextureColor)
    {
        m_preserveFlowTextureColor = preserveFlowTextureColor;
        ApplyStaticProperties();
    }

    public override void Play()
    {
        base.Play();
        MoveTo(m_startOffset);
    }

    protected override void Advance(float seconds) => MoveTo(m_offset + m_speed * seconds);

    protected override void ApplyStaticProperties()
    {
        if (m_flowTexture != null)
        {
            Material.Set("_FlowTex", m_flowTexture.Texture);
        }
        Material.Set("_FlowColor", m_flowColor);
        Material.Set("_FlowTiling", new Vector4(m_tiling, 0, 0));
        Material.Set("_FlowUvRect", FlowRect());
        Material.Set("_FlowRotation", m_rotation);
        // Without a sprite _FlowTex keeps what was set before, so the intensity goes out as 0.
        Material.Set("_FlowIntensity", m_flowTexture == null ? 0 : Math.Max(m_intensity, 0));
        Material.Set("_ShowOriginalImage", m_showOriginalImage ? 1 : 0);
        Material.Set("_UseImageUv", m_useImageUv ? 1 : 0);
        Material.Set("_PreserveFlowTextureColor", m_preserveFlowTextureColor ? 1 : 0);
        Material.Set("_MaskByGraphicAlpha", m_maskByGraphicAlpha ? 1 : 0);
    }

    /// <summary>The used part on the texture: a corner and the way to the opposite one, upwards.</summary>
    private Vector4 FlowRect()
    {
        if (m_flowTexture == null)
        {
            return new Vector4(0, 0, 1, 1);
        }
        // At least 1 on each axis, because the sizes below are divided by it.
        var size = Vector2.Max(m_flowTexture.Size, Vector2.One);
        var part = m_usePixelRect ? m_pixelRect : new Rect(0, 0, size.X, size.Y);
        var uv = m_flowTexture.Uv;
        // Vertically this runs from W to Y, matching the corner below, which starts at W. With a
        // Uv of (0.5, 0.5, 1, 0) it is (0.5, 0.5). A part of 110 by 110 at the corner of a 220 by
        // 220 sprite then gives (0.5, 0, 0.25, 0.25).
        Vector2 across = new(uv.Z - uv.X, uv.Y - uv.W);
        var corner = new Vector2(uv.X, uv.W) + part.Min / size * across;
        var extent = Vector2.Max(part.Size, Vector2.One) / size * across;
        return new Vector4(corner, extent.X, extent.Y);
    }

    private void MoveTo(Vector2 offset)
    {
        // Keeps the fraction, from 0 up to 1, so that the offset stays small however long the
        // effect runs. Subtracting the floor works for negative speeds too: 1.08 becomes 0.08, and
        // -0.25 becomes 0.75.
        m_offset = new Vector2(offset.X - MathF.Floor(offset.X), offset.Y - MathF.Floor(offset.Y));
        Material.Set("_FlowOffset", new Vector4(m_offset, 0, 0));
    }
}
