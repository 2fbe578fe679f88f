using System.Numerics;

namespace Game;

/// <summary>Shows a stack of the hand, and what its card would do while it is held over the field.</summary>
public abstract class UiHandCard : Component
{
    private const float HopHeight = 26;

    /// <summary>The ground of the resting card; its button explains the card.</summary>
    [Authored] protected SceneObject m_itemBg;

    [Authored] protected SceneObject m_debuffBg;
    [Authored] protected SceneObject m_explainBtn;
    [Authored] protected Label m_countText;

    /// <summary>The number with its ground.</summary>
    [Authored] protected SceneObject m_countableBg;

    [Authored] protected Image m_whiteFlash;
    [Authored] protected Colour m_normalColor = Colour.White;
    [Authored] protected Colour m_errorColor = Colour.White;

    protected UiFlashMask? m_flashMask;
    private Tween? m_hop;

    public abstract HandCard Card { get; }

    /// <summary>The size of a cell of the field on the canvas. It changes with the window.</summary>
    protected static float CellSize => GlobalData.Instance.GridSize;

    public void ShowCount()
    {
        m_countableBg.SetActive(Card.Count > 1);
        m_countText.Text = Card.Count.ToString();
    }

    public void PlayWhiteFlash() => m_flashMask?.Play();

    /// <summary>It wants to be taken.</summary>
    public void Hop()
    {
        // Another one would begin in the air and end there.
        if (m_hop is not { IsAlive: true })
        {
            m_hop = Object.PunchPosition(new Vector2(0, HopHeight), 0.6f, vibrato: 3, elasticity: 0);
        }
    }

    /// <summary>The card leaves the hand and shows what it is over the field.</summary>
    public virtual void Lift()
    {
        m_itemBg.SetActive(false);
        m_countableBg.SetActive(false);
    }

    /// <param name="point">Where the player holds it, as an interface position. The card may keep to something near.</param>
    public abstract void MoveTo(Vector2 point);

    /// <summary>The card lies in the hand again.</summary>
    public virtual void PutBack()
    {
        m_itemBg.SetActive(true);
        ShowCount();
    }

    /// <summary>Plays the card where it was held last.</summary>
    /// <returns>False when it cannot be played there.</returns>
    public abstract bool TryPlay(Hand hand);

    protected override void Created() => ButtonEvent.Get(m_explainBtn, clickEffect: false).OnClick(Explain);

    // Its page would lie over the hand. Whoever is to drag a card for the first time sees that this one can be moved.
    private void Explain()
    {
        if (Object.GetAbove<UiTowerScrollView>() is { AskedCells: not null })
        {
            Hop();
        }
        else
        {
            Explanations.Show(Card);
        }
    }
}
