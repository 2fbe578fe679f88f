/*
 * Turns a tower card into a picture of the tower on coloured cells while it is held, and back into
 * a card when it is put back. Init makes one square for each cell and keeps the resting look of
 * the picture. Lift lays everything out for the present cell size, MoveTo lets TowerPlace find the
 * cells and then colours squares, words and reach by its results, and PutBack restores the resting
 * look. TryPlay comes after PutBack on a drop and relies on m_place still holding the last
 * position.
 */
using System.Numerics;

namespace Game;

/// <summary>
/// A tower card. Over the field it becomes the tower itself, on cells that say what would happen: it can be built, it makes the tower
/// there stronger, or it cannot go there, and why.
/// </summary>
public sealed partial class UiItemTowerGrid : UiHandCard
{
    /// <summary>
    /// Divides the cell size to give the scale of the held picture: with cells of 102 it is drawn
    /// at 102 / 51 = 2.
    /// </summary>
    private const int TowerPixelsPerUnit = 51;

    /// <summary>For towers of four by two cells.</summary>
    private const int TowerPixelsPerUnit_2 = 54;

    private const float NameAboveTower = 25;
    private const float WordsMargin = 8;

    /// <summary>Where the pictures of towers stand on their cells, in cells from the middle, by the size of the tower.</summary>
    private static readonly Dictionary<(int, int), Vector2> s_towerOffsets = new()
    {
        [(2, 2)] = new(0.05f, -0.24f),
        [(2, 3)] = new(0.05f, 0.24f),
        [(3, 2)] = new(0.05f, -0.24f),
        [(3, 3)] = new(0.05f, 0.25f),
        [(4, 2)] = new(-0.028f, -0.24f),
    };

    [Authored] private Colour m_upLevelColor = Colour.White;

    /// <summary>One square of the ground.</summary>
    [Authored] private Image m_item;

    [Authored] private SceneObject m_tipsRoot;
    [Authored] private SceneObject m_towerRoot;
    [Authored] private Image m_gridTips;
    [Authored] private Label m_towerName;

    // What the cells mean, in words below them.
    [Authored] private Box m_reason;
    [Authored] private Label m_stronger;
    [Authored] private Label m_occupied;
    [Authored] private Label m_blocksWay;
    [Authored] private Label m_highest;
    [Authored] private Label m_unasked;

    private TowerCard m_card;
    private TowerPlace m_place;
    /// <summary>
    /// In the order of m_place.Cells, row by row; MoveTo matches the two by index.
    /// </summary>
    private Image[] m_items = [];
    private SceneObject? m_towerItem;
    /// <summary>
    /// This and the next two hold the resting look, taken once in SetTowerImage and put back by
    /// SetDragLook.
    /// </summary>
    private Vector2 m_defaultVector;
    private Vector2 m_tempScale;
    private Vector2 m_towerDefaultVector;

    public override HandCard Card => m_card;

    public void Init(TowerCard card)
    {
        m_card = card;
        m_place = new TowerPlace(card.Type, card.Size);
        m_items = new Image[card.Size.X * card.Size.Y];
        for (var i = 0; i < m_items.Length; i++)
        {
            m_items[i] = SceneCopy.Make(m_item.Object, m_tipsRoot, active: true).Get<Image>()!;
        }
        m_towerName.Text = card.Row.Name_L;
        m_debuffBg.SetActive(card.Group == HandCardGroup.DebuffTower);
        m_flashMask = UiFlashMask.Bind(m_whiteFlash)?.SetDuration(0.05f, 0.45f, 1);
        SetTowerImage();
        ShowCount();
    }

    public override void Lift()
    {
        base.Lift();
        // Read anew at each lift, so a lesson that began or ended since the last one counts.
        m_place.Asked = Object.GetAbove<UiTowerScrollView>()?.AskedCells;
        EventManager.sendEvent(EventName.Map_Set_Mask_Visible, true);
        // Laid out at each lift and not in Init, because CellSize changes with the window.
        LayTips();
        SetDragLook(true);
        ShowTowerRange();
    }

    public override void MoveTo(Vector2 point)
    {
        m_place.MoveTo(PositionTools.UiPointToWorldPoint(point));
        // The card goes to the middle of the chosen cells and not to the player's hand, so that
        // the squares, laid out around its middle, lie on the cells they judge.
        Object.WorldPosition = PositionTools.WorldPointToUiPoint(m_place.Centre);
        for (var i = 0; i < m_items.Length; i++)
        {
            m_items[i].Colour = ColourOf(m_place.Cells[i]);
        }
        // The tower hides most of its cells.
        m_gridTips.Colour = m_place.Result == DropResult.Build ? Colour.White : ColourOf(m_place.Result);
        ShowWords();
        // The reach of other types does not depend on the place and stays as Lift has shown it.
        if (LineReach.DependsOnPlace(m_card.Type))
        {
            RefreshLineRangeLength();
        }
    }

    public override void PutBack()
    {
        base.PutBack();
        SetDragLook(false);
        HideTowerRange();
    }

    public override bool TryPlay(Hand hand)
    {
        // Judged again at the drop, as the last result dates from the last move and the field may
        // have changed since.
        m_place.Judge();
        if (m_place.Accepts)
        {
            hand.Play(m_card, m_place);
        }
        return m_place.Accepts;
    }

    private void ShowWords()
    {
        var reason = m_place.Result switch
        {
            DropResult.Upgrade => m_stronger,
            DropResult.Occupied => m_occupied,
            DropResult.BlocksWay => m_blocksWay,
            DropResult.Highest => m_highest,
            DropResult.Unasked => m_unasked,
            _ => null,
        };
        // At most one label equals the reason. For Build the reason is null and all five are
        // hidden.
        foreach (var words in (ReadOnlySpan<Label>)[m_stronger, m_occupied, m_blocksWay, m_highest, m_unasked])
        {
            words.Object.SetActive(words == reason);
        }
        KeepInView(m_towerName);
        KeepInView(reason);
    }

    // At the edges of the field there is more room for a tower than for its name.
    private void KeepInView(Label? words)
    {
        if (words != null)
        {
            // Keeps words inside the parent by shifting them against the card. With a parent 400
            // wide and words of 200, most is 100 - 8 = 92; a card at 150 shifts them by 92 - 150 =
            // -58. Words too wide for the parent give 0 and are centred; a negative bound would
            // make Math.Clamp throw.
            var most = Math.Max(0, (Object.Parent!.Box!.Size.X - words.PreferredWidth) / 2 - WordsMargin);
            var place = Object.Position.X;
            words.Box!.Offset = words.Box.Offset with { X = Math.Clamp(place, -most, most) - place };
        }
    }

    private Colour ColourOf(DropResult result) => result switch
    {
        DropResult.Build => m_normalColor,
        DropResult.Upgrade => m_upLevelColor,
        _ => m_errorColor,
    };

    private void SetTowerImage()
    {
        var name = $"UiTowerItem_{ItemIds.OfTower(m_card.Type)}";
        if (AssetBundleManager.Instance.LoadLocalAsset<Template>(AssetBundleName.Common, name) is not { } template)
        {
            // m_towerItem stays null then, and SetDragLook leaves out the picture but still shows
            // squares and words.
            return;
        }
        m_towerItem = template.Make(m_towerRoot, active: true);
        var picture = m_towerItem.Get<ComItemTower>()!;
        // Levels count from 1, the pictures from 0.
        picture.SetVisible(m_card.Level - 1);
        (m_tempScale, m_towerDefaultVector, m_defaultVector) = (m_towerItem.Scale, picture.GetBodyRootPostion(), m_towerRoot.Box!.Offset);
    }

    private void LayTips()
    {
        var (width, height) = m_card.Size;
        for (var i = 0; i < m_items.Length; i++)
        {
            var box = m_items[i].Box!;
            box.Size = new Vector2(CellSize);
            // The middle of cell i, from the middle of the tower. For two by three cells, i = 3 is
            // column 1 of row 1: (1 + 0.5 - 1, 1 + 0.5 - 1.5) = (0.5, 0) cells. The division i /
            // width has to stay one of whole numbers to give the row.
            box.Offset = new Vector2(i % width + 0.5f - width / 2f, i / width + 0.5f - height / 2f) * CellSize;
        }
        // A quarter of a cell stands out on each side.
        m_gridTips.Box!.Size = new Vector2(width + 0.5f, height + 0.5f) * CellSize;
        m_towerName.Box!.Offset = new Vector2(0, height * CellSize / 2 + NameAboveTower);
        // As far below the middle as the name is above it: with two rows of 60, the name is at 85
        // and the reason at -85.
        m_reason.Offset = -m_towerName.Box.Offset;
    }

    private void SetDragLook(bool isHeld)
    {
        m_tipsRoot.SetActive(isHeld);
        m_gridTips.Object.SetActive(isHeld);
        m_towerName.Object.SetActive(isHeld);
        m_reason.Object.SetActive(isHeld);
        if (m_towerItem == null)
        {
            return;
        }
        var picture = m_towerItem.Get<ComItemTower>()!;
        m_towerItem.FindBelow("shadow")?.SetActive(!isHeld);
        picture.SetBodyRootPostion(isHeld ? Vector2.Zero : m_towerDefaultVector);
        m_towerRoot.Box!.Offset = isHeld ? Vector2.Zero : m_defaultVector;
        m_towerItem.Scale = isHeld ? new Vector2(CellSize / (m_card.Size == (4, 2) ? TowerPixelsPerUnit_2 : TowerPixelsPerUnit)) : m_tempScale;
        // Sizes without an entry get a zero offset and stand in the middle.
        m_towerItem.Box!.Offset = isHeld ? s_towerOffsets.GetValueOrDefault(m_card.Size) * CellSize : Vector2.Zero;
    }
}
