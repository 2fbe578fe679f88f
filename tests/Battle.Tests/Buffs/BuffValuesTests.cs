/*
 * Pins down how a BuffController folds the buffs it holds into one number for each value. A test
 * adds buffs to the controller in _buffs, then reads its getters. Real boosts take percents, while
 * the private TestBuff classes at the end implement the modifier interfaces and hand over
 * fractions as they are. xUnit makes a new instance for each test, so no buff carries over, and
 * the constructor resets the static services that tests share.
 */
using Engine.Tests;
using Game;
using Game.Tests;
using static Game.ModifierSourceGroup;

namespace Battle.Tests;

/// <summary>
/// Classes of one xUnit collection don't run side by side, which the shared static services need.
/// </summary>
[Collection(StaticServices.Name)]
public sealed class BuffValuesTests
{
    private readonly BuffController _buffs = new(BuffTargetType.Role, listenToEvents: false);

    public BuffValuesTests() => StaticServices.Reset();

    [Fact]
    public void Bonuses_add_up_in_a_group_and_groups_multiply()
    {
        // With no buffs the factor is 1, so it can be multiplied straight away.
        Assert.Equal(1, _buffs.GetAttackModifierFactor());
        Add(20, InGameSelection);
        Add(20, InGameSelection);
        // A group that holds only a zero multiplies by 1: 1 + 0.2 + 0.2 = 1.4 stays as it is.
        Add(0, AbilityTree);
        AssertFactor(1.4f);
        Add(20, AbilityTree);
        AssertFactor(1.4f * 1.2f);

        // A bucket counts in place of the source.
        Add(10, TowerAura, ModifierBucketKeyType.Aura1);
        // Shares Aura1 with the 10 above, giving 1 + 0.1 + 0.2 = 1.3. Counted by its source it
        // would have raised the first group to 1.6 instead.
        Add(20, InGameSelection, ModifierBucketKeyType.Aura1);
        AssertFactor(1.4f * 1.2f * 1.3f);

        // Here each kind is a group.
        Add(10, SpecialByBuffType);
        // The two AttackBoostBuffs share a group, 1.2; OtherAttack is another class and so
        // multiplies by its own 1.1, though the source is the same.
        Add(10, SpecialByBuffType);
        OtherAttack other = new(0.1f);
        other.SetSourceGroup(SpecialByBuffType);
        _buffs.AddBuff(other);
        AssertFactor(1.4f * 1.2f * 1.3f * 1.2f * 1.1f);

        void Add(float percent, ModifierSourceGroup source, ModifierBucketKeyType bucket = default)
        {
            AttackBoostBuff buff = new("", BuffTargetType.Role, [percent]);
            buff.SetSourceGroup(source, bucket);
            _buffs.AddBuff(buff);
        }

        void AssertFactor(float expected) => Assert.Equal(expected, _buffs.GetAttackModifierFactor(), 0.0001f);
    }

    [Fact]
    public void One_can_ask_where_a_value_comes_from()
    {
        AttackBoostBuff boost = new("", BuffTargetType.Role, [20]);
        boost.SetSourceGroup(InGameSelection);
        AttackBaseBuff points = new("", BuffTargetType.Role, [7]);
        points.SetSourceGroup(SpecialByBuffType);
        HealthBoostBuff health = new("", BuffTargetType.Role, [30]);
        health.SetSourceGroup(InGameSelection, ModifierBucketKeyType.Aura1);
        foreach (var buff in (BuffBase[])[boost, points, health, new OtherAttack(0.1f), new OtherAttack(0.1f), new OtherAttack(0)])
        {
            _buffs.AddBuff(buff);
        }
        // The two OtherAttacks have no source group and meet under "None", 0.1 + 0.1. The flat 7
        // points are no factor and don't show up here.
        Assert.Equal(new() { ["InGameSelection"] = 0.2f, ["None"] = 0.2f }, _buffs.GetAttackModifierGroupsByKey());
        Assert.Equal(new() { ["Aura1"] = 0.3f }, _buffs.GetHealthModifierGroupsByKey());
        var entries = _buffs.GetAttackDebugEntries();
        Assert.Equal(
            [
                new("AttackModifier", "InGameSelection", 0.2f, default, "AttackBoostBuff", InGameSelection, default, 0, boost.RuntimeID),
                new("AttackBase", "", 7, default, "AttackBaseBuff", SpecialByBuffType, default, 0, points.RuntimeID),
            ],
            entries[..2]);
        // After the two compared above come the two OtherAttacks of 0.1; neither the zero nor the
        // health boost yields an attack entry.
        Assert.Equal(4, entries.Count);
    }

    [Fact]
    public void Each_value_has_its_own_way_to_combine()
    {
        _buffs.AddBuff(new Mixed(2, 0.5f));
        _buffs.AddBuff(new Mixed(-1, 0.3f));
        // Projectiles are summed, 2 - 1 = 1, but the attack count comes to 2 from the same two
        // numbers.
        Assert.Equal(2, _buffs.GetAttackCount());
        Assert.Equal(1, _buffs.GetProjectileCount());
        Assert.Equal(0.8f, _buffs.GetAttackIntervalCooldownModifiers(), 0.0001f);
        // Slowing multiplies what is left of the speed: 0.2 * 0.5 * 0.7 = 0.07 remains, so the
        // slow is 0.93.
        Assert.Equal(1 - 0.2f * 0.5f * 0.7f, _buffs.GetSlowModifier(0.8f), 0.0001f);
        Assert.Equal(-1, _buffs.GetAttackRange());
        _buffs.AddBuff(new Mixed(0, 0.5f));
        // The parts now sum to 0.5 + 0.3 + 0.5 = 1.3, which is capped at 1. The slow is capped
        // likewise when it starts from 1.2.
        Assert.Equal(1, _buffs.GetAttackIntervalCooldownModifiers());
        Assert.Equal(1, _buffs.GetSlowModifier(1.2f));
    }

    [Fact]
    public void More_damage_may_be_for_one_attacker_only()
    {
        var friend = TestUnit.Hero();
        _buffs.AddBuff(new Wound(0.3f, null));
        _buffs.AddBuff(new Wound(-0.2f, null));
        _buffs.AddBuff(new Wound(0.5f, friend));
        // 0.3 + 0.5 for the friend; the -0.2 is left out of both results. Without an attacker the
        // restricted 0.5 drops out too.
        Assert.Equal(0.8f, _buffs.GetDamageModifier(friend));
        Assert.Equal(0.3f, _buffs.GetDamageModifier(null));
    }

    [Fact]
    public void Plain_attack_buffs_are_summed_for_whom_they_are()
    {
        _buffs.AddBuff(new AttackBoostBuff("", BuffTargetType.AllTower, [10]));
        _buffs.AddBuff(new AttackBoostBuff("", BuffTargetType.RoleAndTower, [20]));
        _buffs.AddBuff(new AttackBaseBuff("", BuffTargetType.Role, [7]));
        // AllTower and RoleAndTower both reach towers, 0.1 + 0.2; only the second reaches the
        // role.
        Assert.Equal(0.3f, _buffs.GetAttackModifiers(BuffTargetType.Tower), 0.0001f);
        Assert.Equal(0.2f, _buffs.GetAttackModifiers(BuffTargetType.Role), 0.0001f);
        Assert.Equal(7, _buffs.GetAttackBase(BuffTargetType.Role));
        Assert.Equal(0, _buffs.GetAttackBase(BuffTargetType.Tower));
        Assert.Equal((2, 2, 0), (_buffs.GetBuffs(BuffTargetType.Tower).Count, _buffs.GetBuffs(BuffTargetType.Role).Count, _buffs.GetBuffs(BuffTargetType.Enemy).Count));
    }

    [Fact]
    public void Asking_allocates_nothing()
    {
        // Added before measuring, so that making and storing the buffs isn't counted.
        _buffs.AddBuff(new AttackBoostBuff("", BuffTargetType.Role, [10]));
        _buffs.AddBuff(new Mixed(1, 0.1f));
        Assert.Equal(0, Allocations.Of(Ask));

        void Ask()
        {
            _buffs.GetAttackModifierFactor();
            _buffs.GetAttackRange();
            _buffs.GetCriticalModifiers();
            _buffs.GetIsStun();
            _buffs.Update(0.01f);
        }
    }

    private sealed class OtherAttack(float value) : TestBuff(value), IAttackModifier
    {
        public float ModifyAttack() => Value;
    }

    private sealed class Mixed(int count, float part) : TestBuff(part), IAttackCountModifier, IAdditionalProjectileModifier,
        IAttackIntervalCooldownModifier, ISlowEffectModifier, IRangeModifier
    {
        public int ModifyAttackCount() => count;

        public int GetAdditionalProjectiles() => count;

        public float ModifyAttackIntervalCooldown() => Value;

        public float GetSlowModifier() => Value;

        /// <summary>
        /// A negative count replaces the range instead of adding to it, so the order of the buffs
        /// matters: 2 and then -1 ends at -1, the other way round at 1.
        /// </summary>
        public float ModifyRange(float range) => count < 0 ? count : range + count;
    }

    private sealed class Wound(float value, UnitAttributes? attacker) : TestBuff(value), IDamageModifier, ISourceRestrictedDamageModifier
    {
        public float ModifyDamage() => Value;

        /// <summary>
        /// A null attacker means that the wound counts for everybody.
        /// </summary>
        public bool CanModifyDamage(UnitAttributes? by) => attacker == null || attacker == by;
    }
}
