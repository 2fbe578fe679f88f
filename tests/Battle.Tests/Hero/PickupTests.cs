/*
 * Drops orbs, potions, gold, loot and a reward through PickupItemManager and follows them until
 * the hero has them or they vanish. The effect is seen through two events: the constructor's
 * handlers count experience and add up healing in _learned and _healed. What is still on the
 * ground is read from the manager's active children. Flight, waiting and landing take battle time,
 * so each check depends on the seconds played before it.
 */
using System.Numerics;
using Game;

namespace Battle.Tests;

public sealed class PickupTests
{
    private readonly Field _field = new(Field.Quiet);
    private int _learned;
    private float _healed;

    public PickupTests()
    {
        _field.Run.Begin(Field.Stage, seed: 1);
        EventManager.addEvent(EventName.Game_On_Experience_Gained, () => _learned++);
        EventManager.addEvent<float>(EventName.Game_On_Health_Potion_Picked, part => _healed += part);
    }

    private static Vector2 Hero
    {
        get => RoleManager.Instance.RoleObject!.WorldPosition;
        set => RoleManager.Instance.RoleObject!.WorldPosition = value;
    }

    /// <summary>
    /// Inactive children are left out, so an object that waits in a pool for its next use does not
    /// count as lying.
    /// </summary>
    private static List<SceneObject> Lying => [.. PickupItemManager.Instance.Object.Children.Where(static item => item.IsActive)];

    [Fact]
    public void What_lies_near_the_hero_flies_to_him_and_works_once()
    {
        PickupItemManager.Instance.Pickup(Hero + new Vector2(0, 0.5f), PickupItemID.ExperienceOrb);
        PickupItemManager.Instance.Pickup(Hero + new Vector2(0.5f, 0), PickupItemID.HealthPotion, 0.2f);
        _field.Run.Play(0.6);
        // After 0.6 seconds both are still in the air, so neither effect may have come yet.
        Assert.Equal((0, 0), (_learned, _healed));
        // It finds him wherever he runs.
        Hero += new Vector2(0, -6);
        _field.Run.Play(0.6);
        // Exactly one orb and one potion's worth: a second event from either would show up as 2 or
        // 0.4.
        Assert.Equal((1, 0.2f), (_learned, _healed));
        Assert.Empty(Lying);
        Assert.Empty(_field.Problems);
    }

    [Fact]
    public void A_reward_shows_its_item_and_lets_itself_be_fetched()
    {
        TemplateReader reader = new(AssetPacks.Current, World.Current);
        var template = reader.Read("reward", """
            <Object at="0 0" layer="Pickup"><RewardPickupItem sprite="#icon"/><CircleCollider radius="0.4"/>
            <Object name="icon" at="0 0"><SpriteRenderer/><SpriteGroup/></Object></Object>
            """)!;
        Assert.Empty(reader.Problems);
        // The pool hangs its objects below the manager's own object, which is why Lying finds the
        // reward although the manager did not drop it.
        ObjectPool<PickupItemBase> pool = new(template.Prototype, PickupItemManager.Instance.Object, 1);
        pool.GetObject().Init(Hero, [ItemIds.Diamond], pool);
        Assert.Same(AssetBundleManager.Instance.GetItemSprite(ItemIds.Diamond), Assert.Single(Lying).GetBelow<SpriteRenderer>()!.Sprite);
        _field.Run.Play(1.5);
        Assert.Empty(Lying);
    }

    [Fact]
    public void Things_lie_below_all_who_walk_there_but_never_under_a_tower()
    {
        PickupItemManager.Instance.Pickup(new Vector2(4, 6), PickupItemID.ExperienceOrb);
        _field.Run.Play(0.2);
        // The group is kept and read again after the tower is built, because its order has to
        // change while the orb lies there.
        var orb = Assert.Single(Lying).GetBelow<SpriteGroup>()!;
        Assert.True(orb.Order < Field.Put(11, 4, 6).Object.Find("body")!.Get<SpriteRenderer>()!.Order);
        var tower = Field.Build(TowerType.Arrow, 1, 4, 6);
        _field.Run.Play(0.2);
        Assert.True(orb.Order > tower.Object.GetBelow<SpriteGroup>()!.Order);
    }

    [Fact]
    public void Orbs_that_nobody_wants_blink_and_are_gone_after_half_a_minute_and_come_again()
    {
        // The row runs from x = -3 to 3 at y = 8, far from the hero at the bottom, so that none of
        // them flies to him.
        for (var i = 0; i < 7; i++)
        {
            PickupItemManager.Instance.Pickup(new Vector2(i - 3, 8), PickupItemID.ExperienceOrb);
        }
        _field.Run.Play(20);
        Assert.All(Lying, static orb => Assert.Equal("wait", orb.GetBelow<Animator>()!.State!.Name));
        // The checks come at 20, 29.9 and 30.1 seconds: waiting, blinking, gone.
        _field.Run.Play(9.9);
        Assert.Equal(7, Lying.Count);
        Assert.All(Lying, static orb => Assert.Equal("leave", orb.GetBelow<Animator>()!.State!.Name));
        _field.Run.Play(0.2);
        Assert.Empty(Lying);
        // An orb dropped after the others have expired must start afresh, and be fetched like the
        // first.
        PickupItemManager.Instance.Pickup(Hero, PickupItemID.ExperienceOrb);
        _field.Run.Play(1.2);
        Assert.Equal(1, _learned);
    }

    [Fact]
    public void Gold_and_loot_reach_the_ground_before_the_hero_can_have_them()
    {
        // The target lies within his reach, so gold that could be had in flight would be gone
        // before the next checks.
        var target = Hero + new Vector2(0.5f, 0);
        PickupItemManager.Instance.Pickup(Hero + new Vector2(0, 0.2f), PickupItemID.Gold, target.X, target.Y, 0);
        _field.Run.Play(0.4);
        var gold = Assert.Single(Lying);
        // At 0.4 seconds it is high above him, at 0.95 near its target, and only afterwards is it
        // fetched.
        Assert.InRange(gold.WorldPosition.Y, Hero.Y + 1.5f, Hero.Y + 4.5f);
        _field.Run.Play(0.55);
        Assert.InRange(Vector2.Distance(gold.WorldPosition, target), 0, 0.5f);
        _field.Run.Play(1.2);
        Assert.Empty(Lying);

        EventManager.sendEvent(EventName.Game_PickupItem_DropLootByItemId, new Vector2(3, 8), 1002);
        _field.Run.Play(1);
        var loot = Assert.Single(Lying);
        Assert.InRange(Vector2.Distance(loot.WorldPosition, new Vector2(3, 8)), 0, 1.01f);
        Assert.Equal("item_1002", loot.FindBelow("thing")!.Get<SpriteRenderer>()!.Sprite!.Name);
        // Whoever drops it may say where it comes down.
        PickupItemManager.Instance.Pickup(new Vector2(3, 8), PickupItemID.Loot, 1002, -4, 9);
        _field.Run.Play(1);
        Assert.Contains(Lying, static thing => thing.WorldPosition == new Vector2(-4, 9));
        // Loot without an item id still puts something on the ground: two things were lying, now
        // there are three.
        PickupItemManager.Instance.Pickup(new Vector2(3, 8), PickupItemID.Loot);
        Assert.Equal(3, Lying.Count);
        _field.Run.Leave();
        Assert.Empty(PickupItemManager.Instance.Object.Children);
    }
}
