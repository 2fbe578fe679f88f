/*
 * Explains either a debuff tower, with a tower picture, or a debuff item, with an icon. The two
 * entry points each clear the picture of the other kind, since the screen may have shown that
 * before. Init must have run first, because it creates the tower picture.
 */
namespace Game;

/// <summary>Explains the camps and orders of the monsters, which lie among the player's cards.</summary>
public sealed class UiTowerExplain3 : UiTowerExplain1
{
    private const int ShowDebuffHeight = 365;
    private const int HideDebuffHeight = 325;

    [Authored] private SceneObject m_towerRoot2;

    /// <summary>What happens to those who keep the card.</summary>
    [Authored] private SceneObject m_debuffExplain;

    [Authored] private Box m_bg;

    private TowerPicture m_tower;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        m_tower = new TowerPicture(m_towerRoot2);
    }

    public void SetTowerItemExplain(TowerType type, bool isCard)
    {
        SetTowerText(type);
        SetIcon(null);
        m_tower.Show(type);
        // A tower on the field is nobody's card, so the part about keeping it is left out.
        ShowDebuff(isCard);
    }

    public override void SetActiveItemExplain(ActiveItemID item, float[] values)
    {
        base.SetActiveItemExplain(item, values);
        m_tower.Show(TowerType.Empty);
        ShowDebuff(true);
    }

    private void ShowDebuff(bool isShown)
    {
        m_debuffExplain.SetActive(isShown);
        // Only the height changes: the background is 40 units lower without the debuff part.
        m_bg.Size = m_bg.Size with { Y = isShown ? ShowDebuffHeight : HideDebuffHeight };
    }
}
