/*
 * Sorts towers and cards by kind and opens the matching explanation screen, filled through the
 * callback given to Show. Debuff towers go to UiTowerExplain3, whether they stand on the field or
 * lie in the hand, and other towers to UiTowerExplain2. Item cards are split the same way between
 * UiTowerExplain3 and UiTowerExplain1.
 */
namespace Game;

/// <summary>Chooses the screen that explains a tower or a card.</summary>
public static class Explanations
{
    /// <summary>A tower on the field.</summary>
    public static void Show(TowerBase tower)
    {
        if (GameData.TowerIsDebuffTower(tower.m_towerType))
        {
            ShowCamp(tower.m_towerType, isCard: false);
        }
        else
        {
            // Passes the tower's own object and unit, so the screen can follow its position and
            // read its present attributes.
            ShowTower(new UiTowerExplain2.UnitItem(tower.Object, tower.m_towerLevel, tower.m_towerType, tower.m_unit));
        }
    }

    /// <summary>A card of the hand.</summary>
    public static void Show(HandCard card)
    {
        // The cases with a Group must stand before the plain ones of the same type, which would
        // match these cards too. A card of any other type opens nothing.
        switch (card)
        {
            case TowerCard { Group: HandCardGroup.DebuffTower } camp:
                ShowCamp(camp.Type, isCard: true);
                break;
            case TowerCard tower:
                // A card has no unit on the field, so one is made from its row for the numbers,
                // and the null object means that no range is drawn.
                ShowTower(new UiTowerExplain2.UnitItem(null, tower.Level, tower.Type, TowerManager.Instance.CreateDefaultUnit(tower.Row)));
                break;
            case ItemCard { Group: HandCardGroup.DebuffCard } order:
                UiManager.Instance.Show<UiTowerExplain3>(UiConfig.UiTowerExplain3, screen => screen.SetActiveItemExplain(order.Item, order.Values));
                break;
            case ItemCard item:
                UiManager.Instance.Show<UiTowerExplain1>(UiConfig.UiTowerExplain1, screen => screen.SetActiveItemExplain(item.Item, item.Values));
                break;
        }
    }

    private static void ShowTower(UiTowerExplain2.UnitItem unit) =>
        UiManager.Instance.Show<UiTowerExplain2>(UiConfig.UiTowerExplain2, screen => screen.SetTowerItemExplain(unit));

    private static void ShowCamp(TowerType type, bool isCard) =>
        UiManager.Instance.Show<UiTowerExplain3>(UiConfig.UiTowerExplain3, screen => screen.SetTowerItemExplain(type, isCard));
}
