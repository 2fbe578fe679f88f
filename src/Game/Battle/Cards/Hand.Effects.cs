namespace Game;

// Boosts that change cards already in the hand. Curse cards stay what they are, and all cards keep their numbers.
public sealed partial class Hand
{
    private readonly record struct TowerCardReplaceCandidate(TowerCard Card, int CardID);

    /// <summary>Turns random tower cards into others of the same level, of kinds that the player has brought.</summary>
    /// <returns>How many.</returns>
    public int ReplaceRandomTowerCards(int count)
    {
        List<TowerCardReplaceCandidate> candidates = [];
        foreach (var card in Towers)
        {
            if (card.Group != HandCardGroup.DebuffTower && OthersThan(card).Count > 0)
            {
                candidates.AddRange(card.CardIDs.Select(id => new TowerCardReplaceCandidate(card, id)));
            }
        }
        if (count <= 0 || candidates.Count == 0)
        {
            return 0;
        }
        EventManager.sendEvent(EventName.System_InterruptibleDrag, "");
        var replaced = 0;
        for (; replaced < count && candidates.Count > 0; replaced++)
        {
            var (card, cardID) = TakeRandom(candidates);
            card.Take(cardID);
            DropIfEmpty(card);
            AddTower(TowerManager.GetTowerID(Chance.Rules.OneOf(OthersThan(card)), card.Level), cardID);
        }
        return replaced;
    }

    /// <summary>Raises all cards of some random kinds, none beyond the highest level of its kind.</summary>
    /// <returns>Whether any card has become stronger.</returns>
    public bool UpgradeRandomTowerCardTypes(int typeCount, int levelStep)
    {
        List<TowerType> types = [.. Towers.Where(card => TargetLevel(card, levelStep) > card.Level).Select(static card => card.Type).Distinct()];
        if (typeCount <= 0 || types.Count == 0)
        {
            return false;
        }
        EventManager.sendEvent(EventName.System_InterruptibleDrag, "");
        for (; typeCount > 0 && types.Count > 0; typeCount--)
        {
            UpgradeTowerCardsOfType(TakeRandom(types), levelStep);
        }
        return true;
    }

    /// <summary>All pickaxes become spades, the newest cards of the hand or part of those that are there.</summary>
    private void PickaxeUpShovel()
    {
        if (FindItem(ActiveItemID.Pickaxe) is not { } pickaxes)
        {
            return;
        }
        m_cards.Remove(pickaxes);
        var spades = FindItem(ActiveItemID.Shovel);
        var cardIDs = pickaxes.CardIDs.AsEnumerable();
        if (spades == null)
        {
            spades = new ItemCard(ActiveItemID.Shovel, [], 0, HandCardGroup.ActiveItem, pickaxes.CardIDs[0]);
            Register(spades);
            cardIDs = cardIDs.Skip(1);
        }
        foreach (var cardID in cardIDs)
        {
            spades.Add(cardID);
        }
        Sort();
        Grown?.Invoke(spades);
        ToolsImproved?.Invoke();
    }

    private static T TakeRandom<T>(List<T> choices)
    {
        var index = Chance.Rules.Below(choices.Count);
        var taken = choices[index];
        choices.RemoveAt(index);
        return taken;
    }

    private static List<TowerType> OthersThan(TowerCard card) => [.. GameData.Instance.GetUseTowers().Distinct().Where(type =>
        type != card.Type && type != TowerType.Empty && !GameData.TowerIsDebuffTower(type)
        && TowerManager.Instance.GetTowerLevelConfig(type, card.Level) != null)];

    // The card's own level when it cannot rise.
    private static int TargetLevel(TowerCard card, int levelStep)
    {
        var level = Math.Min(card.Level + levelStep, TowerManager.Instance.GetTowerMaxLevel(card.Type));
        return card.Group != HandCardGroup.DebuffTower && TowerManager.Instance.GetTowerLevelConfig(card.Type, level) != null ? level : card.Level;
    }

    // All leave the hand before the first comes back, so that none of them rises twice.
    private void UpgradeTowerCardsOfType(TowerType type, int levelStep)
    {
        List<TowerCard> rising = [.. Towers.Where(card => card.Type == type && TargetLevel(card, levelStep) > card.Level)];
        m_cards.RemoveAll(card => card is TowerCard tower && rising.Contains(tower));
        foreach (var card in rising)
        {
            foreach (var cardID in card.CardIDs)
            {
                AddTower(TowerManager.GetTowerID(type, TargetLevel(card, levelStep)), cardID);
            }
        }
    }
}
