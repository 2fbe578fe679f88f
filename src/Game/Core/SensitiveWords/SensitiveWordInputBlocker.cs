namespace Game;

/// <summary>Masks listed words while they are typed into the field beside it, and tells the player why.</summary>
public sealed class SensitiveWordInputBlocker : Component
{
    private const string MaskedTextKey = "554a1d1b-87d5-4b68-a856-39f44e7105a6";

    [Authored] private float toastDelay = 0.8f;

    private InputField? m_inputField;

    // Writing the masked text is a change of the field as well.
    private bool m_isReplacing;

    protected override void Enabled()
    {
        m_inputField = Get<InputField>();
        if (m_inputField != null)
        {
            m_inputField.ValueChanged += OnValueChanged;
            m_inputField.EditEnded += Mask;
        }
    }

    protected override void Disabled()
    {
        if (m_inputField != null)
        {
            m_inputField.ValueChanged -= OnValueChanged;
            m_inputField.EditEnded -= Mask;
        }
    }

    private void OnValueChanged(string value)
    {
        if (!m_isReplacing)
        {
            Mask(value, m_inputField!.IsTyping ? m_inputField.Caret : -1);
        }
    }

    private void Mask(string value) => Mask(value, caret: -1);

    private void Mask(string value, int caret)
    {
        var masked = SensitiveWordFilter.Instance.ReplaceSensitiveWords(value, caret);
        if (masked == value)
        {
            return;
        }
        m_isReplacing = true;
        try
        {
            m_inputField!.Text = masked;
        }
        finally
        {
            m_isReplacing = false;
        }
        UiToast.ShowText(MaskedTextKey, toastDelay);
    }
}
