/*
 * Chooses the hero's picture and drawing order and sways his body. Directions are numbered 0 to 7
 * against the clock from the right, in steps of 45 degrees; the number picks a slot in
 * m_directionSprite, which LoadPictures fills. The drawing order is worked out anew only when the
 * cell below him changes, so ForceUpdateBodySortingOrder is needed when the map changes under him.
 */
using System.Numerics;

namespace Game;

// Which way he looks, and what he stands in front of.
public partial class RoleBase
{
    private const float SwayDegrees = 1.8f;
    private const float SwaySpeed = 2;
    private const float DownCheckDistance = 0.6f;
    private const int OrderFront = 1;
    private const int OrderBehind = 0;

    /// <summary>The numbers of his pictures, from right against the clock.</summary>
    private static readonly int[] LivingPictures = [7, 6, 5, 4, 3, 2, 1, 8];

    private readonly Sprite?[] m_directionSprite = new Sprite?[8];
    private SpriteRenderer m_bodyRenderer = null!;
    private Animator? m_animator;
    private int m_lastRoleDirection;
    private (int X, int Y)? m_lastSortingGridIdx;

    public void ForceUpdateBodySortingOrder()
    {
        m_lastSortingGridIdx = null;
        UpdateBodySortingOrder();
    }

    protected void LoadPictures(string name, int[] numbers)
    {
        for (var i = 0; i < numbers.Length; i++)
        {
            m_directionSprite[i] = AssetBundleManager.Instance.GetSprite(name + numbers[i], AssetBundleName.Common);
        }
        // Shows the new set at once, in the direction he already faced.
        SetRoleDirection(m_lastRoleDirection);
    }

    private void SetRoleDirection(int index)
    {
        m_lastRoleDirection = index;
        // A missing picture leaves the one before on show.
        if (m_directionSprite[index] is { } picture)
        {
            m_bodyRenderer.Sprite = picture;
        }
    }

    /// <summary>The widest one; who strengthens no towers shows none.</summary>
    private void ShowAura()
    {
        var radius = 0f;
        foreach (var aura in m_unit.GetBuffController().With<ITowerAura>())
        {
            radius = Math.Max(radius, aura.Radius);
        }
        if (radius > 0)
        {
            m_range.Show(radius);
        }
    }

    private void LookTowards(Vector2 direction)
    {
        var degrees = MathF.Atan2(direction.Y, direction.X) * (180 / MathF.PI);
        // Half a step is added so that each direction lies in the middle of its sector, and 360
        // keeps the number positive: up, at 90 degrees, gives 472.5 / 45, rounded down to 10, and
        // 10 % 8 = 2.
        SetRoleDirection((int)MathF.Floor((degrees + 360 + 22.5f) / 45) % 8);
    }

    private void Sway() => m_body.Rotation = SwayDegrees * MathF.Sin(SwaySpeed * (float)Clock.Time);

    // Towers draw at 1: he passes behind those just below him.
    private void UpdateBodySortingOrder()
    {
        var map = TileMapHelper.Instance;
        var below = map.WorldPositionToTileMapIndex(Object.WorldPosition - new Vector2(0, DownCheckDistance));
        if (below != m_lastSortingGridIdx)
        {
            m_lastSortingGridIdx = below;
            var cell = map.GetTileGridStruct(below);
            // A cell off the map counts as open ground.
            m_bodyRenderer.Order = cell.IsValid && !cell.IsMove() ? OrderBehind : OrderFront;
        }
    }
}
