using System.Numerics;

namespace Game;

// What playing a card does. The card is spent first: what it does may bring others.
public sealed partial class Hand
{
    /// <summary>Builds a tower, or makes the one that stands there stronger. The place must accept the card.</summary>
    public void Play(TowerCard card, TowerPlace place)
    {
        var cardID = Spend(card);
        EventManager.sendEvent(EventName.Tower_Build, place.BuildPoint, card.TowerID);
        EventManager.sendEvent(EventName.Ui_CardScrollView_UseCard, cardID);
    }

    /// <summary>Puts a tower where its middle shall be, or onto one of its kind that lies near.</summary>
    /// <returns>False when it cannot go there; the card stays in the hand.</returns>
    public bool TryPlay(TowerCard card, Vector2 centre)
    {
        TowerPlace place = new(card.Type, card.Size);
        place.MoveTo(centre);
        if (place.Accepts)
        {
            Play(card, place);
        }
        return place.Accepts;
    }

    /// <summary>Lets an item do its work at a point, or on a tower that lies near.</summary>
    /// <returns>False when it can do nothing there; the card stays in the hand.</returns>
    public bool TryPlay(ItemCard card, Vector2 point)
    {
        ItemAim aim = new(card.Item);
        aim.MoveTo(point);
        var accepts = aim.Accepts();
        if (accepts)
        {
            Play(card, aim);
        }
        return accepts;
    }

    /// <summary>Lets an item do its work. The aim must accept the card.</summary>
    public void Play(ItemCard card, ItemAim aim)
    {
        var cardID = Spend(card);
        Apply(card, aim.Point);
        AudioManager.Instance?.PlaySound("buff_use");
        EventManager.sendEvent(EventName.Ui_CardScrollView_UseCard, cardID);
    }

    private int Spend(HandCard card)
    {
        var cardID = card.TakeOldest();
        DropIfEmpty(card);
        return cardID;
    }

    private static void Apply(ItemCard card, Vector2 point)
    {
        var (a, b, c, d) = (card.Value(0), card.Value(1), card.Value(2), card.Value(3));
        switch (card.Item)
        {
            case ActiveItemID.Shovel:
                EventManager.sendEvent(EventName.Game_Active_Shovel_Used, point);
                break;
            case ActiveItemID.Pickaxe:
                EventManager.sendEvent(EventName.Game_Active_Pickaxe_Used, point);
                break;
            case ActiveItemID.Bomb:
                EventManager.sendEvent(EventName.Game_Active_Bomb_Used, point, a);
                break;
            case ActiveItemID.MadnessPotion:
                EventManager.sendEvent(EventName.Game_Active_Madness_Potion_Used, point, a, b);
                break;
            case ActiveItemID.FireBall:
                EventManager.sendEvent(EventName.Game_Active_FireBall_Used, point, a, b);
                break;
            case ActiveItemID.FireBall2:
                EventManager.sendEvent(EventName.Game_Active_FireBall_Used2, point, a, b, c, d);
                break;
            case ActiveItemID.Thugs:
                EventManager.sendEvent(EventName.Game_Active_Thugs_Used, point, a, b);
                break;
            case ActiveItemID.Thugs2:
                EventManager.sendEvent(EventName.Game_Active_Thugs_Used2, point, a, b);
                break;
            case ActiveItemID.Thugs3:
                EventManager.sendEvent(EventName.Game_Active_Thugs_Used3, point, a, b, c, d);
                break;
            case ActiveItemID.Thugs4:
                EventManager.sendEvent(EventName.Game_Active_Thugs_Used4, point, a, b, c, d);
                break;
            case ActiveItemID.TowerDemotionDebuffCard:
                EventManager.sendEvent(EventName.Game_Active_TowerDemotionDebuffCard_Used, a);
                break;
            case ActiveItemID.MonsterSpeedDebuffCard:
                EventManager.sendEvent(EventName.Game_Active_MonsterSpeedDebuffCard_Used, a);
                break;
            case ActiveItemID.ThornsDebuffCard:
                EventManager.sendEvent(EventName.Game_Active_ThornsDebuffCard_Used, a, b);
                break;
            case ActiveItemID.ResurrectionEliteDebuffCard:
                EventManager.sendEvent(EventName.Game_Active_ResurrectionEliteDebuffCard_Used);
                break;
            case ActiveItemID.CopyCurseDebuffCard:
                EventManager.sendEvent(EventName.Game_Active_CopyCurseDebuffCard_Used);
                break;
            case ActiveItemID.DestroyTowerDebuffCard:
                EventManager.sendEvent(EventName.Game_Active_DestroyTowerDebuffCard_Used, a);
                break;
        }
    }
}
