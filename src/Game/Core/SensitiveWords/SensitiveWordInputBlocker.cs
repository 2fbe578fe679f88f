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
        }
    }

    protected override void Disabled()
    {
        if (m_inputField != null)
        {
            m_inputField.ValueChanged -= OnValueChanged;
        }
    }

    private void OnValueChanged(string value)
    {
        if (m_isReplacing)
        {
            return;
        }
        var masked = SensitiveWordFilter.Instance.ReplaceSensitiveWords(value);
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
