/*
 * Sets one picture to the equipped hero's sprite, once when created and again on each event about
 * the user, heroes or equipment. Show asks HeroManager for the hero each time, so no hero is
 * remembered here and the events' own data is ignored.
 */
using MessageStruct;

namespace Game;

/// <summary>Keeps a picture of the hero that the player has chosen: the whole figure, or the head alone.</summary>
public sealed class HeroInUse : Component
{
    [Authored] private Image m_picture;
    [Authored] private bool m_headOnly;

    private readonly EventManager.EventHandlerList m_eventList = [];

    protected override void Created()
    {
        EventManager.addEvent<CustomUser>(EventName.User_Update_Data, OnProfile, m_eventList);
        EventManager.addEvent(EventName.UI_HeroInfoChanged, Show, m_eventList);
        EventManager.addEvent<InventoryItem[]>(EventName.Inventory_Equipment_Change, _ => Show(), m_eventList);
        Show();
    }

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    private void OnProfile(CustomUser profile) => Show();

    private void Show()
    {
        var hero = HeroManager.Instance.GetEquipHeroID();
        var pictures = AssetBundleManager.Instance;
        // With hero 0 or no sprite found, the earlier picture stays.
        if (hero != 0 && (m_headOnly ? pictures.GetItemSprite(hero) : pictures.GetArmedRoleSprite(hero)) is { } picture)
        {
            m_picture.Sprite = picture;
        }
    }
}
