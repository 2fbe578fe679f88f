namespace Game;

/// <summary>Writes a text of CsvLocalizedText on its label. Without one the label keeps what the template says.</summary>
public sealed class LocalizedText : LocalizedContent
{
    private Label? m_label;

    protected override void Created()
    {
        if (guid.Length == 0)
        {
            ZyLog.LogError(LogModule.Asset, $"未分配多语言guid的组件:{Name}", Object);
        }
        m_label = Get<Label>();
        PersianTmpTextInstaller.Ensure(m_label);
        base.Created();
    }

    protected override void Replace()
    {
        var text = LocalizedUtil.Instance.GetLocalizedTextContent(guid);
        if (m_label != null && text.Length > 0)
        {
            m_label.Text = text;
        }
    }
}
