using System.Numerics;

namespace Game;

/// <summary>The health bar of one unit, on loan from <see cref="HpProgressManager"/>. After its return, calls do nothing.</summary>
public sealed class HpProgress(HpBarBatchRenderer? renderer, Stack<HpProgress> pool)
{
    // Whoever lives shows a bit of colour.
    private const float MinAliveProgressValue = 0.005f;
    private const int InvalidSlot = -1;

    private int m_slot = InvalidSlot;
    private BigNumber m_maxHp;
    private BigNumber m_curHp;

    /// <param name="style">0 for monsters, 1 for the hero, 2 for elites, 3 for leaders.</param>
    public void Init(BigNumber max, BigNumber current, int style)
    {
        if (m_slot == InvalidSlot && renderer != null)
        {
            m_slot = renderer.Acquire();
        }
        (m_maxHp, m_curHp) = (max, current);
        renderer?.SetStyle(m_slot, style);
        ShowFill(resetDisplay: true);
    }

    public void SetVisible(bool isVisible) => renderer?.SetVisible(m_slot, isVisible);

    /// <summary>Losses flash.</summary>
    public void UpdateProgress(BigNumber current)
    {
        if (current < m_curHp)
        {
            renderer?.Flash(m_slot);
        }
        m_curHp = current;
        ShowFill();
    }

    public void UpdateMax(BigNumber max)
    {
        m_maxHp = max;
        ShowFill();
    }

    /// <param name="worldPoint">The middle of the bar.</param>
    public void UpdatePosition(Vector2 worldPoint) => renderer?.SetPosition(m_slot, worldPoint);

    public void ObjectReuse()
    {
        if (m_slot != InvalidSlot)
        {
            renderer?.Release(m_slot);
            m_slot = InvalidSlot;
            pool.Push(this);
        }
    }

    private void ShowFill(bool resetDisplay = false) => renderer?.SetFill(
        m_slot, m_curHp.IsZero ? 0 : Math.Max(m_curHp.GetRatio01(m_maxHp), MinAliveProgressValue), resetDisplay);
}
