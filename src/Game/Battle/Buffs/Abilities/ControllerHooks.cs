namespace Game;

// What a controller does for some of the buffs it holds.

/// <summary>Shown in the bar of running buffs.</summary>
public interface IBuffHud
{
    bool ShowInHud { get; }

    /// <summary>Buffs with the same key share one place.</summary>
    string HudKey { get; }

    int HudSortOrder { get; }
}

/// <summary>A card in the player's hand that works while it is held.</summary>
public interface ICardBuff
{
    void OnAddedToCardList();

    void OnCardUsed();
}

/// <summary>Has given something to others, which is theirs only as long as this buff is here and its owner too.</summary>
public interface IGiver
{
    void TakeBackAll();
}

/// <summary>Follows the element of the tower that holds it.</summary>
public interface IElementalistElementSwitch
{
    void SetInitialElement(ElementalTowerElement element);

    void SwitchElement(ElementalTowerElement element);
}

/// <summary>A state that units get into and out of all the time: see <see cref="BuffController.Spare{T}"/>.</summary>
public interface IPassingState;

/// <summary>A state that knows who has put its victim into it.</summary>
public interface IStateFromUnit
{
    UnitAttributes? GetSourceUnit();
}

/// <summary>Damage for each full second that it lasts.</summary>
public interface IDamageOverTime
{
    bool ShouldTick();

    void ConsumeTick();

    /// <summary>At least 1; 0 when there is nobody to reckon it from.</summary>
    BigNumber GetDamagePerSecond(UnitAttributes? target);
}
