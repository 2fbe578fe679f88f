/*
 * Carries layout settings between a LineLayout and per-language style records. Created finds the
 * layout, Capture copies its settings into a record, and Apply writes a record back, skipping what
 * is null. A further setting has to be added to LanguageStyle, MakeStyle, Apply and Capture alike,
 * or it is lost on the way.
 */
namespace Game;

/// <summary>Arranges a row or column otherwise in some languages.</summary>
public sealed class LocalizedLayoutGroup : LocalizedStyle<LocalizedLayoutGroup.LanguageStyle>
{
    /// <summary>
    /// Null when the object has no LineLayout; HasTarget then reports false, and Apply and Capture
    /// do nothing.
    /// </summary>
    private LineLayout? m_LayoutGroup;

    protected override bool HasTarget => m_LayoutGroup != null;

    protected override void Created()
    {
        // The layout must be found before base.Created() runs, so that anything the base does
        // there with HasTarget, Apply or Capture already sees it.
        m_LayoutGroup = Get<LineLayout>();
        base.Created();
    }

    /// <summary>
    /// Zero and false count as set here, unlike null: applied unchanged, this style puts the
    /// spacing to 0 and switches the flags off. The language is left at its default.
    /// </summary>
    protected override LanguageStyle MakeStyle() => new()
    {
        padding = default(Edges),
        childAlignment = default(ChildAlign),
        spacing = 0,
        childControlWidth = false,
        childControlHeight = false,
        childForceExpandWidth = false,
        childForceExpandHeight = false,
        childScaleWidth = false,
        childScaleHeight = false,
        reverseArrangement = false,
    };

    protected override void Apply(LanguageStyle style)
    {
        if (m_LayoutGroup is not { } group)
        {
            return;
        }
        // Null keeps the group's present value. With spacing null and childControlWidth false, a
        // group at spacing 8 with ControlWidth true keeps the 8 but ends with ControlWidth false.
        group.Padding = style.padding ?? group.Padding;
        group.Align = style.childAlignment ?? group.Align;
        group.Spacing = style.spacing ?? group.Spacing;
        group.ControlWidth = style.childControlWidth ?? group.ControlWidth;
        group.ControlHeight = style.childControlHeight ?? group.ControlHeight;
        group.ExpandWidth = style.childForceExpandWidth ?? group.ExpandWidth;
        group.ExpandHeight = style.childForceExpandHeight ?? group.ExpandHeight;
        group.ScaleWidth = style.childScaleWidth ?? group.ScaleWidth;
        group.ScaleHeight = style.childScaleHeight ?? group.ScaleHeight;
        group.Reversed = style.reverseArrangement ?? group.Reversed;
    }

    /// <summary>
    /// Fills in the settings but not the language. Applying such a record later therefore brings
    /// back the whole captured arrangement, whatever was applied in between.
    /// </summary>
    protected override void Capture(LanguageStyle style)
    {
        if (m_LayoutGroup is not { } group)
        {
            return;
        }
        style.padding = group.Padding;
        style.childAlignment = group.Align;
        style.spacing = group.Spacing;
        style.childControlWidth = group.ControlWidth;
        style.childControlHeight = group.ControlHeight;
        style.childForceExpandWidth = group.ExpandWidth;
        style.childForceExpandHeight = group.ExpandHeight;
        style.childScaleWidth = group.ScaleWidth;
        style.childScaleHeight = group.ScaleHeight;
        style.reverseArrangement = group.Reversed;
    }

    /// <summary>What is absent stays as the template has it.</summary>
    [AuthoredRecord]
    public sealed class LanguageStyle : ILanguageStyle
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

        /// <summary>
        /// Implemented explicitly, so it is reached only through ILanguageStyle; it reads and
        /// writes the same language field.
        /// </summary>
        LanguageType ILanguageStyle.Language
        {
            get => language;
            set => language = value;
        }
    }
}
