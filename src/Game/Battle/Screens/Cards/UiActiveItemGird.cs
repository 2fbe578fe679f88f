/*
 * Shows an item card in the hand and, while it is held over the field, what it would hit, take
 * away or stand on. Init has to come first, since the other methods read the card and its ItemAim.
 * The scroll view calls Lift when the card leaves the edge where it can be put back, MoveTo for
 * each move after that, and PutBack when it returns or is let go. On a drop PutBack runs before
 * TryPlay, so PutBack leaves the aim alone and TryPlay uses the place of the last MoveTo.
 */
using System.Numerics;

namespace Game;

/// <summary>A card that helps at once. Over the field it shows what it will hit, take away or stand on.</summary>
public sealed class UiActiveItemGird : UiHandCard
{
    private const int UseSize = 90;
    private const int ShowSize = 120;

    // Helpers are larger.
    private const int LargeUseSize = 140;
    private const int LargeShowSize = 170;

    /// <summary>Where a bomb or a meteor hits, in cells.</summary>
    private const float RangeSize = 4;

    private const float ShouldDemolishJumpHeight = 12;
    private const float ShouldDemolishJumpDuration = 0.4f;

    private static readonly Vector2 s_thugsImageDragOffset = new(0, 11);

    /// <summary>In units of the interface's camera.</summary>
    private static readonly Vector2 s_towerSnapVisualOffset = new(0, 0.2f);

    /// <summary>In cells, above the upper edge of the tower.</summary>
    private static readonly Vector2 s_shouldDemolishWorldOffset = new(0, 0.3f);

    [Authored] private Image m_image;
    [Authored] private Image m_progressbar;
    [Authored] private SceneObject m_progressBg;
    [Authored] private SceneObject m_shouldDemolish;
    [Authored] private SceneObject m_range;

    /// <summary>The square below a helper.</summary>
    [Authored] private Image m_item;

    private ItemCard m_card;
    private ItemAim m_aim;
    private Vector2 m_imageDefaultAnchoredPosition;
    /// <summary>
    /// The tower that the sign hops above; null while the sign is hidden.
    /// </summary>
    private TowerBase? m_marked;

    public override HandCard Card => m_card;

    private bool HitsArea => m_card.Item is ActiveItemID.Bomb or ActiveItemID.FireBall or ActiveItemID.FireBall2;

    public void Init(ItemCard card)
    {
        m_card = card;
        m_aim = new ItemAim(card.Item);
        // Read before PutBack at the end of Init, which writes this offset back to the picture.
        m_imageDefaultAnchoredPosition = m_image.Box!.Offset;
        m_image.Sprite = AssetBundleManager.Instance.GetActiveItemIcon((int)card.Item);
        m_debuffBg.SetActive(card.Group == HandCardGroup.DebuffCard);
        m_flashMask = UiFlashMask.Bind(m_whiteFlash)?.SetDuration(0.05f, 0.21f, 1);
        PutBack();
    }

    public override void Lift()
    {
        base.Lift();
        m_progressBg.SetActive(false);
        SetSize(m_aim.NeedsCell ? LargeUseSize : UseSize);
        if (m_aim.NeedsCell)
        {
            EventManager.sendEvent(EventName.Map_Set_Mask_Visible, true);
            m_image.Box!.Offset = m_imageDefaultAnchoredPosition + s_thugsImageDragOffset;
            m_item.Box!.Size = new Vector2(CellSize);
            m_item.Object.SetActive(true);
        }
        m_range.SetActive(HitsArea);
        // Set at each lift, because CellSize changes with the window. With cells of 60 the square
        // is 4 * 60 = 240 wide.
        m_range.Box!.Size = new Vector2(RangeSize * CellSize);
    }

    public override void MoveTo(Vector2 point)
    {
        m_aim.MoveTo(PositionTools.UiPointToWorldPoint(point));
        // A helper keeps to its cell, a card with a tower under it keeps to that tower, a little
        // higher, and without either it follows the player's hand.
        Object.WorldPosition = m_aim.NeedsCell ? PositionTools.WorldPointToUiPoint(m_aim.Point)
            : m_aim.Tower != null ? PositionTools.WorldPointToUiPoint(m_aim.Point) + s_towerSnapVisualOffset
            : point;
        m_item.Colour = m_aim.Accepts() ? m_normalColor : m_errorColor;
        MarkTower();
    }

    public override void PutBack()
    {
        base.PutBack();
        SetSize(m_aim.NeedsCell ? LargeShowSize : ShowSize);
        m_progressBg.SetActive(m_card.HasDuration);
        m_image.Box!.Offset = m_imageDefaultAnchoredPosition;
        m_item.Object.SetActive(false);
        m_range.SetActive(false);
        StopMark();
    }

    public override bool TryPlay(Hand hand)
    {
        // Kept from before the play, so that what Play does to the field cannot change the answer
        // that is returned.
        var accepts = m_aim.Accepts();
        if (accepts)
        {
            hand.Play(m_card, m_aim);
        }
        return accepts;
    }

    protected override void Update()
    {
        // The pattern fails for a null card too, so an Update before Init does nothing.
        if (m_card is { HasDuration: true })
        {
            m_progressbar.Fill = m_card.RemainingPart;
        }
    }

    private void SetSize(int size) => m_image.Box!.Size = new Vector2(size);

    // A sign hops above the tower that the card would take away.
    private void MarkTower()
    {
        // While the tower stays the same, or there is still none, the hop runs on. Without this
        // each move would start it again from the ground.
        if (m_aim.Tower == m_marked)
        {
            return;
        }
        StopMark();
        if (m_aim.Tower is not { } tower)
        {
            return;
        }
        m_marked = tower;
        var map = TileMapHelper.Instance;
        var cells = map.GetTowerCells(tower.m_towerIndex);
        // A cell's position is its lower left corner, so adding one gives the upper right corner
        // of the last cell. For a tower of two by two with cells from (3, 5) to (4, 6) the corner
        // is (5, 7), and the middle of the upper edge is ((3 + 5) / 2, 7) = (4, 7).
        var corner = map.GridIndexToWorldPosition(cells[^1]) + Vector2.One;
        var top = new Vector2((map.GridIndexToWorldPosition(cells[0]).X + corner.X) / 2, corner.Y);
        // Local to this card, so MoveTo has to place the card before it calls MarkTower.
        var place = Object.ToLocal(PositionTools.WorldPointToUiPoint(top + s_shouldDemolishWorldOffset));
        m_shouldDemolish.SetActive(true);
        m_shouldDemolish.Position = place;
        World.Tweens.Sequence()
            .Append(m_shouldDemolish.TweenY(place.Y + ShouldDemolishJumpHeight, ShouldDemolishJumpDuration).With(Ease.OutQuad))
            .Append(m_shouldDemolish.TweenY(place.Y, ShouldDemolishJumpDuration).With(Ease.InQuad))
            .Loop().For(m_shouldDemolish);
    }

    private void StopMark()
    {
        m_marked = null;
        // The loop has to end here, or it would go on moving the sign and pull against the hop of
        // the next tower.
        World.Tweens.Kill(m_shouldDemolish);
        m_shouldDemolish.SetActive(false);
    }
}
