namespace Game;

/// <summary>Shows the picture of the same name from the language's own pictures, if there is one.</summary>
public sealed class LocalizedImage : LocalizedContent
{
    /// <summary>Gives the object the size of each picture.</summary>
    public bool autoNativeSize;

    private Image? m_Image;
    private string? m_ImageName;

    protected override void Created()
    {
        m_Image = Get<Image>();
        m_ImageName = m_Image?.Sprite?.Name;
        base.Created();
    }

    protected override void Replace()
    {
        if (m_ImageName == null || LocalizedUtil.Instance.GetLocalizedImageSprite(m_ImageName) is not { } sprite)
        {
            return;
        }
        m_Image!.Sprite = sprite;
        if (autoNativeSize)
        {
            m_Image.SetNativeSize();
        }
    }
}
