/*
 * Fires the extra attacks that triggered boosts ask for, in the hero's name. The listeners drop
 * the target type that leads each event and pass on the numbers. A meteor picks one living monster
 * near the hero, while the other two start from the hero himself. Without a hero on the field
 * nothing is fired.
 */
namespace Game;

// What boosts of the hero let fall at times, as long as he stands.
public sealed partial class ActiveItemManager
{
    private const int FireOrbit = 18;
    private const int ChainLightning = 19;

    private readonly List<MonsterBase> m_near = [];

    private void ListenForStrikes()
    {
        EventManager.addEvent<BuffTargetType, float, float>(EventName.Game_Triggered_Meteor,
            (_, damageMultiplier, range) => UseMeteor(damageMultiplier, range), m_eventList);
        // This event brings seconds before damage, but the bullet gets damage first, so the two
        // change places here.
        EventManager.addEvent<BuffTargetType, float, float>(EventName.Game_Triggered_Fire_Orbit,
            static (_, seconds, damageMultiplier) => Strike(FireOrbit, damageMultiplier, seconds), m_eventList);
        EventManager.addEvent<BuffTargetType, float, float>(EventName.Game_Triggered_Chain_Lightning,
            static (_, damagePercent, chance) => Strike(ChainLightning, damagePercent, chance), m_eventList);
    }

    /// <param name="range">0 stands for his own.</param>
    private void UseMeteor(float damageMultiplier, float range)
    {
        // RoleManager is asked directly instead of through Hero, so a missing hero ends this
        // quietly, without an error in the log.
        if (RoleManager.Peek is not { m_unit: { } unit } heroes || heroes.GetRoleObject() is not { } hero)
        {
            return;
        }
        MonsterManager.Instance.FindAlive(hero.WorldPosition, range == 0 ? unit.AttackRange : range, m_near);
        if (m_near.Count > 0)
        {
            // Start and aim are the same point, so the shot lands where the chosen monster stands
            // now. The completion event follows only when there was a monster to hit.
            var place = Chance.Rules.OneOf(m_near).Object.WorldPosition;
            BulletManager.Instance.OpenFire(place, place, Popcorn, unit, floats: [damageMultiplier]);
            EventManager.sendEvent(EventName.Game_Triggered_Meteor_Complete);
        }
    }

    private static void Strike(int bullet, params float[] values)
    {
        if (RoleManager.Peek is { m_unit: { } unit } heroes && heroes.GetRoleObject() is { } hero)
        {
            // Only the fire orbit gets the hero as its target object; chain lightning gets none.
            BulletManager.Instance.OpenFire(hero.WorldPosition, hero.WorldPosition, bullet, unit, bullet == FireOrbit ? hero : null, values);
        }
    }
}
