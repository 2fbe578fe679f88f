/*
 * Drives a BuffController directly through adding, merging, timing and removing buffs, then goes
 * through hero and monster units to check health, stuns and damage over time. TestBuff notes what
 * it is told in Calls, so tests can check both that a buff ended and how. The small buff classes
 * at the end each change one behaviour that a test needs. Static services are shared with other
 * test classes, so the constructor resets them, and xunit runs it anew for each test.
 */
using Game;
using Game.Tests;

namespace Battle.Tests;

[Collection(StaticServices.Name)]
public sealed class BuffControllerTests
{
    private readonly BuffController _buffs = new(BuffTargetType.Role, listenToEvents: false);

    public BuffControllerTests() => StaticServices.Reset();

    [Fact]
    public void Only_kinds_that_merge_become_one()
    {
        // Equal values alone do not merge: both stay. The two Growing buffs become one holding 1 +
        // 2 = 3, which makes three buffs in all.
        _buffs.AddBuff(new TestBuff(1));
        _buffs.AddBuff(new TestBuff(1));
        Assert.Equal(2, _buffs.GetBuffs().Count);

        Growing first = new(1);
        _buffs.AddBuff(first);
        _buffs.AddBuff(new Growing(2));
        Assert.Equal(3, first.Sum);
        Assert.Equal(3, _buffs.GetBuffs().Count);
    }

    [Fact]
    public void Timed_buffs_count_until_the_end_of_their_last_frame()
    {
        var timed = new TestBuff().For(0.5f);
        _buffs.AddBuff(timed);
        // A negative duration means no end: this buff is the one left after the frames that finish
        // the other.
        _buffs.AddBuff(new TestBuff().For(-3));
        _buffs.Update(0);
        _buffs.Update(0.4f);
        Assert.Empty(timed.Calls);
        // Only 0.1 s is left here, so the frame overshoots by 0.6 s. Duration must still stop at
        // 0, and "expired" comes before "removed".
        _buffs.Update(0.7f);
        Assert.Equal(["expired", "removed"], timed.Calls);
        Assert.Equal(0, timed.Duration);
        Assert.Single(_buffs.GetBuffs());
    }

    [Fact]
    public void An_equal_buff_removes_the_stored_one_and_its_sign()
    {
        List<string> signs = [];
        _buffs.SetDebuffNotifyShowCallback(_ => signs.Add("show"));
        _buffs.SetDebuffNotifyHideCallback(_ => signs.Add("hide"));
        TestBuff stored = new(5, BuffEffectType.Debuff);
        stored.SetSourceBuffID(3);
        _buffs.AddBuff(stored);

        // Another source ID or another value finds nothing, so no sign is hidden. The last request
        // names no source and still matches the stored buff, and it is the stored object that
        // hears of its removal.
        TestBuff other = new(5, BuffEffectType.Debuff);
        other.SetSourceBuffID(4);
        _buffs.RemoveBuff(other, true);
        _buffs.RemoveBuff(new TestBuff(6, BuffEffectType.Debuff), true);
        Assert.Equal(["show"], signs);
        _buffs.RemoveBuff(new TestBuff(5, BuffEffectType.Debuff), true);
        Assert.Equal(["show", "hide"], signs);
        Assert.Equal(["removed"], stored.Calls);
    }

    [Fact]
    public void Buffs_may_take_others_with_them()
    {
        TestBuff last = new();
        _buffs.AddBuff(last);
        _buffs.AddBuff(new TestBuff());
        // Leaving starts a second removal while the outer one is still running, so the list can
        // shrink beneath it. The single "removed" shows that no buff is told twice.
        _buffs.AddBuff(new Leaving(() => _buffs.RemoveBuffs(buff => buff is not Leaving)));
        _buffs.RemoveBuffs(_ => true);
        Assert.Empty(_buffs.GetBuffs());
        Assert.Equal(["removed"], last.Calls);
    }

    [Fact]
    public void More_health_is_there_at_once_for_the_hero_only()
    {
        var hero = TestUnit.Hero(health: 100);
        // 20% of 100 raises the maximum to 120 for both; only the hero's current health rises with
        // it.
        hero.AddBuff(new HealthBoostBuff("", BuffTargetType.Role, [20]));
        Assert.Equal("120/120", $"{hero.CurHealthBig}/{hero.MaxHealthBig}");

        var monster = TestUnit.Monster(health: 100);
        monster.AddBuff(new HealthBoostBuff("", BuffTargetType.Enemy, [20]));
        Assert.Equal("100/120", $"{monster.CurHealthBig}/{monster.MaxHealthBig}");
    }

    [Fact]
    public void The_bar_of_buffs_hears_of_each_change_once()
    {
        var changes = 0;
        _buffs.BuffHudChanged += () => changes++;
        Shown shown = new();
        _buffs.AddBuff(new TestBuff());
        _buffs.AddBuff(shown);
        shown.Change();
        Assert.Equal(2, changes);
        List<BuffBase> bar = [];
        _buffs.GetHudBuffs(bar);
        Assert.Equal([shown], bar);

        // The new buff is the third change and Clear the fourth, though it removes several buffs.
        // After it, a removed buff no longer reaches the bar.
        _buffs.AddBuff(new Shown());
        _buffs.Clear();
        shown.Change();
        Assert.Equal(4, changes);
    }

    [Fact]
    public void Stuns_do_not_chain_but_stronger_ones_get_through()
    {
        var monster = TestUnit.Monster();
        var debuffs = monster.GetDebuffController();
        Assert.True(Stun(2));
        Assert.Equal(0, monster.MoveSpeed);
        Assert.False(Stun(2));
        Assert.False(Stun(1));

        // A stronger stun replaces the running one without starting immunity, which begins only
        // when a stun runs out.
        Assert.True(Stun(3));
        Assert.Null(debuffs.FindBuff<StunImmunityDebuff>());

        monster.Update(1);
        Assert.Equal(1, monster.MoveSpeed);
        // Immunity remembers priority 3, so 3 is refused and 4 gets through. Once its own second
        // and the 1.5 s of immunity have passed, even 0 works.
        Assert.False(Stun(3));
        Assert.True(Stun(4));
        monster.Update(1);
        monster.Update(1.5f);
        Assert.True(Stun(0));

        bool Stun(int priority) => debuffs.TryApplyStun(1, 0, null, priority, immunityDuration: 1.5f);
    }

    [Theory]
    [InlineData(2.25f, 0.75f, 2, 3)]
    [InlineData(1, 1, 1, 2)]
    public void Poison_and_burn_hurt_once_a_second(float frame, float next, int ticks, int ticksAfterNext)
    {
        var monster = TestUnit.Monster(health: 200);
        Dictionary<AbnormalState, string> damage = new() { [AbnormalState.Poison] = "", [AbnormalState.Burn] = "" };
        // Amounts are strung together, so one string shows both the number and the size of the
        // ticks: "55" is two burns of 5, half of the attack of 10.
        monster.GetDebuffController().SetBuffDamageHandler((buff, amount, _) => damage[buff.AbnormalState] += amount);
        monster.AddDebuff(new PoisonDebuff().Begin(0.001f, 10, 0, null));
        monster.AddDebuff(new BurnDebuff().Begin(0.5f, 10, TestUnit.Hero(attack: 10), 0));
        // A poison without duration must add no tick.
        monster.AddDebuff(new PoisonDebuff().Begin(0.5f, 0, 0, null));
        // A frame of 2.25 s holds two ticks and carries 0.25 s over, so 0.75 s more brings the
        // third.
        monster.Update(frame);
        AssertTicks(ticks);
        monster.Update(next);
        AssertTicks(ticksAfterNext);

        void AssertTicks(int count)
        {
            Assert.Equal(new string('1', count), damage[AbnormalState.Poison]);
            Assert.Equal(new string('5', count), damage[AbnormalState.Burn]);
        }
    }

    [Fact]
    public void The_last_second_of_a_poison_hurts_and_that_of_a_burn_does_not()
    {
        var monster = TestUnit.Monster();
        List<AbnormalState> ticks = [];
        monster.GetDebuffController().SetBuffDamageHandler((buff, _, _) => ticks.Add(buff.AbnormalState));
        monster.AddDebuff(new PoisonDebuff().Begin(0.1f, 3, 0, null));
        monster.AddDebuff(new BurnDebuff().Begin(0.5f, 3, TestUnit.Hero(), 0));
        // Twenty frames of 0.25 s make 5 s, well past the 3 s of both.
        for (var i = 0; i < 20; i++)
        {
            monster.Update(0.25f);
        }
        Assert.Equal(3, ticks.Count(state => state == AbnormalState.Poison));
        Assert.Equal(2, ticks.Count(state => state == AbnormalState.Burn));
    }

    private sealed class Growing(float value) : TestBuff(value, BuffEffectType.ExtraEffect)
    {
        public float Sum { get; private set; } = value;

        /// <summary>
        /// Returning true tells the controller that the newcomer is absorbed and need not be
        /// stored. The cast throws for any other kind.
        /// </summary>
        public override bool Merge(BuffBase other)
        {
            Sum += ((Growing)other).Sum;
            return true;
        }
    }

    private sealed class Leaving(Action leave) : TestBuff
    {
        public override void OnRemove() => leave();
    }

    private sealed class Shown : TestBuff, IBuffHud
    {
        public bool ShowInHud => true;

        public string HudKey => "";

        public int HudSortOrder => 0;

        public void Change() => NotifyHudChanged();
    }
}
