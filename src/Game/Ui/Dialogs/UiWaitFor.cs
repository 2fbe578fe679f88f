namespace Game;

/// <summary>Keeps the player from touching anything while the game waits for somebody else.</summary>
public sealed class UiWaitFor : UiBase
{
    [Authored] private Animator? m_animator;

    /// <summary>One for each <see cref="WaitForType"/>.</summary>
    [Authored] private SceneObject?[] m_texts = [];

    private Routine? m_safetyHide;

    public enum WaitForType
    {
        Reconnect = 0,
        Loading = 1,
        PayRespone = 2,
    }

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        if (m_animator != null)
        {
            m_animator.InMenuTime = true;
        }
    }

    public void SetContent(WaitForType waitForType)
    {
        if (!Enum.IsDefined(waitForType))
        {
            ZyLog.LogWarning(LogModule.Sys, $"Invalid {nameof(WaitForType)}: {waitForType}");
            waitForType = (WaitForType)(-1);
        }
        ShowTextByIndex((int)waitForType);
    }

    public void ShowTextByIndex(int index)
    {
        for (var i = 0; i < m_texts.Length; i++)
        {
            m_texts[i]?.SetActive(i == index);
        }
    }

    /// <summary>After this time of the game the screen goes by itself; with 0 it waits for its caller.</summary>
    public void SetSafeTime(float safeTime)
    {
        m_safetyHide?.Stop();
        m_safetyHide = safeTime == 0 ? null : StartRoutine(HideAfter(safeTime));
    }

    private IEnumerator<Wait> HideAfter(float safeTime)
    {
        yield return Wait.Seconds(safeTime);
        m_safetyHide = null;
        Hide();
    }
}
