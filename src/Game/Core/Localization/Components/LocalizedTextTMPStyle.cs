using System.Numerics;

namespace Game;

/// <summary>Writes a label otherwise in some languages: smaller, closer or elsewhere.</summary>
public sealed class LocalizedTextTMPStyle : LocalizedComponent
{
    public List<LanguageStyle> languageStyles = [];

    private Label? m_uiMeshText;
    private LanguageStyle m_authored = new();

    protected override void Created()
    {
        m_uiMeshText = Get<Label>();
        if (m_uiMeshText is { } label)
        {
            m_authored = new LanguageStyle
            {
                fontSize = label.Size,
                bold = label.Bold,
                italic = label.Italic,
                alignment = label.Align,
                characterSpacing = label.Spacing.Character,
                wordSpacing = label.Spacing.Word,
                lineSpacing = label.Spacing.Line,
                paragraphSpacing = label.Spacing.Paragraph,
                // Layouts and animations may own the place; only a language that moves the text makes it this component's business.
                anchoredPosition = languageStyles.Exists(style => style.anchoredPosition != null) ? Box?.Offset : null,
                sizeDelta = languageStyles.Exists(style => style.sizeDelta != null) ? Box?.ExtraSize : null,
            };
        }
        base.Created();
    }

    protected override void Apply(LanguageType language)
    {
        if (m_uiMeshText != null)
        {
            m_authored.ApplyTo(m_uiMeshText);
            languageStyles.Find(style => style.language == language)?.ApplyTo(m_uiMeshText);
        }
    }

    /// <summary>What one language changes. The rest stays as the template has it.</summary>
    [AuthoredRecord]
    public sealed class LanguageStyle
    {
        public LanguageType language;
        public float? fontSize;
        public bool? bold;
        public bool? italic;
        public TextAlign? alignment;
        public float? characterSpacing;
        public float? wordSpacing;
        public float? lineSpacing;
        public float? paragraphSpacing;
        public Vector2? anchoredPosition;
        public Vector2? sizeDelta;

        internal void ApplyTo(Label label)
        {
            label.Size = fontSize ?? label.Size;
            label.Bold = bold ?? label.Bold;
            label.Italic = italic ?? label.Italic;
            label.Align = alignment ?? label.Align;
            var spacing = label.Spacing;
            label.Spacing = new TextSpacing(characterSpacing ?? spacing.Character, wordSpacing ?? spacing.Word,
                lineSpacing ?? spacing.Line, paragraphSpacing ?? spacing.Paragraph);
            if (label.Box is { } box)
            {
                box.Offset = anchoredPosition ?? box.Offset;
                box.ExtraSize = sizeDelta ?? box.ExtraSize;
            }
        }
    }
}
