namespace Game;

/// <summary>Arranges a row or column otherwise in some languages.</summary>
public sealed class LocalizedLayoutGroup : LocalizedComponent
{
    public List<LanguageStyle> languageStyles = [];

    private LineLayout? m_LayoutGroup;
    private LanguageStyle m_authored = new();

    protected override void Created()
    {
        m_LayoutGroup = Get<LineLayout>();
        if (m_LayoutGroup is { } group)
        {
            m_authored = new LanguageStyle
            {
                padding = group.Padding,
                childAlignment = group.Align,
                spacing = group.Spacing,
                childControlWidth = group.ControlWidth,
                childControlHeight = group.ControlHeight,
                childForceExpandWidth = group.ExpandWidth,
                childForceExpandHeight = group.ExpandHeight,
                childScaleWidth = group.ScaleWidth,
                childScaleHeight = group.ScaleHeight,
                reverseArrangement = group.Reversed,
            };
        }
        base.Created();
    }

    protected override void Apply(LanguageType language)
    {
        if (m_LayoutGroup != null)
        {
            m_authored.ApplyTo(m_LayoutGroup);
            languageStyles.Find(style => style.language == language)?.ApplyTo(m_LayoutGroup);
        }
    }

    /// <summary>What one language changes. The rest stays as the template has it.</summary>
    [AuthoredRecord]
    public sealed class LanguageStyle
    {
        public LanguageType language;
        public Edges? padding;
        public ChildAlign? childAlignment;
        public float? spacing;
        public bool? childControlWidth;
        public bool? childControlHeight;
        public bool? childForceExpandWidth;
        public bool? childForceExpandHeight;
        public bool? childScaleWidth;
        public bool? childScaleHeight;
        public bool? reverseArrangement;

        internal void ApplyTo(LineLayout group)
        {
            group.Padding = padding ?? group.Padding;
            group.Align = childAlignment ?? group.Align;
            group.Spacing = spacing ?? group.Spacing;
            group.ControlWidth = childControlWidth ?? group.ControlWidth;
            group.ControlHeight = childControlHeight ?? group.ControlHeight;
            group.ExpandWidth = childForceExpandWidth ?? group.ExpandWidth;
            group.ExpandHeight = childForceExpandHeight ?? group.ExpandHeight;
            group.ScaleWidth = childScaleWidth ?? group.ScaleWidth;
            group.ScaleHeight = childScaleHeight ?? group.ScaleHeight;
            group.Reversed = reverseArrangement ?? group.Reversed;
        }
    }
}
