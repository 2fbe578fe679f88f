using System.Numerics;

namespace Game;

/// <summary>Writes a label otherwise in some languages: smaller, closer or elsewhere.</summary>
public sealed class LocalizedTextTMPStyle : LocalizedStyle<LocalizedTextTMPStyle.LanguageStyle>
{
    /// <summary>A key of the text, where tools cannot find it out.</summary>
    public string manualGuid = "";

    /// <summary>What tools write on the label while they show a language.</summary>
    public List<PreviewTranslation> previewTranslations = [];

    private Label? m_uiMeshText;

    public void SetPreviewTranslations(List<PreviewTranslation>? translations) => previewTranslations = translations ?? [];

    public bool TryGetPreviewTranslation(LanguageType language, out string text)
    {
        var translation = previewTranslations.Find(known => known.language == language.ToString());
        text = translation?.text ?? "";
        return translation != null;
    }

    protected override void Created()
    {
        m_uiMeshText = Get<Label>();
        base.Created();
    }

    protected override LanguageStyle MakeStyle() => new()
    {
        fontSize = 36,
        bold = false,
        italic = false,
        lineSpacing = 0,
        anchoredPosition = Vector2.Zero,
        sizeDelta = new Vector2(200, 50),
    };

    protected override void Apply(LanguageStyle style)
    {
        if (m_uiMeshText is { } label)
        {
            label.Size = style.fontSize ?? label.Size;
            label.Bold = style.bold ?? label.Bold;
            label.Italic = style.italic ?? label.Italic;
            label.Align = style.alignment ?? label.Align;
            var spacing = label.Spacing;
            label.Spacing = new TextSpacing(style.characterSpacing ?? spacing.Character, style.wordSpacing ?? spacing.Word,
                style.lineSpacing ?? spacing.Line, style.paragraphSpacing ?? spacing.Paragraph);
        }
        // Layouts and animations may own the place; only a language that moves the text makes it this component's business.
        if (Box is { } box && languageStyles.Exists(known => known.anchoredPosition != null))
        {
            box.Offset = style.anchoredPosition ?? box.Offset;
        }
        if (Box is { } frame && languageStyles.Exists(known => known.sizeDelta != null))
        {
            frame.ExtraSize = style.sizeDelta ?? frame.ExtraSize;
        }
    }

    protected override void Capture(LanguageStyle style)
    {
        if (m_uiMeshText is { } label)
        {
            style.fontSize = label.Size;
            style.bold = label.Bold;
            style.italic = label.Italic;
            style.alignment = label.Align;
            style.characterSpacing = label.Spacing.Character;
            style.wordSpacing = label.Spacing.Word;
            style.lineSpacing = label.Spacing.Line;
            style.paragraphSpacing = label.Spacing.Paragraph;
        }
        style.anchoredPosition = Box?.Offset;
        style.sizeDelta = Box?.ExtraSize;
    }

    /// <summary>What is absent stays as the template has it.</summary>
    [AuthoredRecord]
    public sealed class LanguageStyle : ILanguageStyle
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

        LanguageType ILanguageStyle.Language
        {
            get => language;
            set => language = value;
        }
    }

    /// <summary>The text in one language, and the table and key it came from.</summary>
    [AuthoredRecord]
    public sealed class PreviewTranslation
    {
        public string language = "";
        public string text = "";
        public string sourceTable = "";
        public string guid = "";
    }
}
