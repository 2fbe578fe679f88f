/*
 * Checks how buffs attached to a unit get called back: on hits, on kills, on battle events, and
 * when a picked buff looks for its receivers. Most tests add small recording buffs to the hero,
 * drive the hero or the static EventManager, and compare the strings gathered in one shared list.
 * Those strings show which buffs ran and in what order, so the sequence in each assertion matters.
 * The hit-state and picking tests instead inspect the monster's debuffs and the controllers'
 * answers directly.
 */
using System.Numerics;
using Game;
using Game.Tests;

namespace Battle.Tests;

/// <summary>
/// The tests share process-wide services, and xUnit does not run tests of one collection in
/// parallel with each other, so one test's reset cannot hit another of the collection midway.
/// </summary>
[Collection(StaticServices.Name)]
public sealed class BuffTriggerTests
{
    /// <summary>
    /// Starts empty for each test, because xUnit builds a new instance of the class per test case.
    /// </summary>
    private readonly List<string> _calls = [];
    private readonly UnitAttributes _hero;
    private readonly UnitAttributes _monster;

    public BuffTriggerTests()
    {
        StaticServices.Reset();
        (_hero, _monster) = (TestUnit.Hero(), TestUnit.Monster());
    }

    /// <summary>
    /// Sends one hit of amount 1 from hero to monster. The struct goes by reference, so changes
    /// made by the buffs are visible here, and the final amount is logged after the names of the
    /// buffs that ran.
    /// </summary>
    private void Hit()
    {
        DamageStruct damage = new(1, false, UnitType.Hero, AbnormalState.None, Vector2.Zero);
        _hero.OnHit(_hero, _monster, ref damage);
        _calls.Add(damage.Amount.ToString());
    }

    /// <summary>
    /// Clears the log after a match, so the next assertion covers only later calls. With no
    /// arguments it asserts that nothing was logged.
    /// </summary>
    private void AssertCalls(params string[] expected)
    {
        Assert.Equal(expected, _calls);
        _calls.Clear();
    }

    [Fact]
    public void Hit_triggers_run_by_priority_on_the_same_hit()
    {
        // Higher priority runs first, whatever the order of adding: 1 * 2 = 2, then 2 + 1 = 3, and
        // "last" leaves 3. Adding before doubling would give 4.
        OnHit add = new(this, 5, "add", damage => damage + BigNumber.FromDouble(1));
        OnHit twice = new(this, 10, "twice", damage => damage * 2);
        _hero.AddBuff(new OnHit(this, 0, "last", damage => damage));
        _hero.AddBuff(add);
        _hero.AddBuff(twice);
        Hit();
        AssertCalls("twice", "add", "last", "3");

        // Priority 7 falls between "twice" (10) and "add" (5), so "add" is removed while the pass
        // is under way and before its turn. It must be skipped in that same hit, which leaves the
        // amount at 2.
        _hero.AddBuff(new OnHit(this, 7, "leave", damage =>
        {
            _hero.RemoveBuff(add);
            return damage;
        }));
        Hit();
        AssertCalls("twice", "leave", "last", "2");
    }

    [Fact]
    public void Whatever_a_hit_does_to_a_monster_tells_who_has_hit_it()
    {
        BuffBase[] boosts =
        [
            new BurnOnAttackBuff("", BuffTargetType.Role, [3, 10]), new StunOnAttackBuff("", BuffTargetType.Role, [100, 2]),
            new SlowOnAttackBuff("", BuffTargetType.Role, [100, 30, 2]), new PoisonOnAttackBuff("", BuffTargetType.Role, [100, 2, 1]),
            new BleedOnAttackBuff("", BuffTargetType.Role, [100, 20, 2]), new RicochetSlowAndDamageTakenOnHitBuff("", BuffTargetType.Role, []),
        ];
        Array.ForEach(boosts, _hero.AddBuff);
        Hit();
        Hit();
        var states = _monster.GetDebuffController().GetBuffs();
        // Pinning the count also keeps the next check from passing on an empty list, as Assert.All
        // would.
        Assert.Equal(7, states.Count);
        Assert.All(states, state => Assert.Same(_hero, ((IStateFromUnit)state).GetSourceUnit()));
    }

    [Fact]
    public void Some_hits_pass_by_the_buffs_of_given_rows()
    {
        OnHit ignored = new(this, 0, "ignored", damage => damage);
        ignored.SetBuffCsvID(20021);
        _hero.AddBuff(ignored);
        _hero.AddBuff(new OnHit(this, 0, "heard", damage => damage));
        DamageStruct damage = new(1, false, UnitType.Hero, AbnormalState.None, Vector2.Zero);
        // Goes to the controller directly in order to pass the row ids to skip. As Hit() is
        // bypassed, no amount ends up in the log.
        _hero.GetBuffController().OnHit(_hero, _monster, ref damage, [20021]);
        AssertCalls("heard");
    }

    [Fact]
    public void A_buff_that_comes_during_a_call_waits_for_the_next()
    {
        _hero.AddBuff(new OnKill(() =>
        {
            _calls.Add("first");
            // Each kill adds another buff. The second kill therefore logs "new" once, from the
            // buff added during the first kill, while the one added during the second is still
            // waiting.
            _hero.AddBuff(new OnKill(() => _calls.Add("new")));
        }));
        _hero.OnKill(_hero, _monster);
        AssertCalls("first");
        _hero.OnKill(_hero, _monster);
        AssertCalls("first", "new");
    }

    [Fact]
    public void Events_of_the_battle_reach_the_buffs_until_their_owner_leaves()
    {
        // Logs a line per event, built from selected arguments, so a swapped or misplaced argument
        // changes the text.
        Watcher watcher = new(_calls);
        _hero.AddBuff(watcher);
        SendAll();
        AssertCalls("built 21 at 3", "destroy 1", "destroyed 1", "level 1 to 2", "wave 5 of 9 True", "wave 5 over", "hurt", "down", "back");
        // The same events are sent again after this, and the empty assertion proves that the
        // watcher no longer hears them.
        _hero.RemoveEventList();
        SendAll();
        AssertCalls();

        static void SendAll()
        {
            EventManager.sendEvent(EventName.Tower_Build_Complete, 21, Vector2.One, 3);
            EventManager.sendEvent(EventName.Tower_Destroy_Before, 21, Vector2.One, 3, 1);
            EventManager.sendEvent(EventName.Tower_Destroy_After, 21, Vector2.One, 3, 1);
            // Arguments are positional: tower index 3, tower id 20, tile id 7, then levels 1 and
            // 2, giving "level 1 to 2".
            EventManager.sendEvent(EventName.Tower_UpLevel, 3, 20, 7, 1, 2);
            EventManager.sendEvent(EventName.Game_Level_Wave_Start, 5, 9);
            EventManager.sendEvent(EventName.Game_Level_Wave_End, 5, 9);
            EventManager.sendEvent(EventName.Game_Role_Injured);
            EventManager.sendEvent(EventName.Game_Role_Die, EventRoleDieAction.Stun_All, new Dictionary<EventRoleDieAction, int>());
            EventManager.sendEvent(EventName.Game_Role_Resurrection);
        }
    }

    [Theory]
    [InlineData(BuffTargetType.Role, "hero")]
    [InlineData(BuffTargetType.Tower, "cannon")]
    [InlineData(BuffTargetType.AllTower, "cannon arrow")]
    [InlineData(BuffTargetType.RoleAndTower, "hero cannon arrow")]
    [InlineData(BuffTargetType.Enemy, "monster")]
    [InlineData(BuffTargetType.Passive, "battle")]
    [InlineData(BuffTargetType.Tower | BuffTargetType.GlobalUnique, "battle")]
    [InlineData(BuffTargetType.Other, "")]
    public void A_picked_buff_is_for(BuffTargetType target, string expected)
    {
        TestBuff buff = new(target: target);
        // Narrows the Tower target to cannons, which is why that row expects no "arrow"; the
        // AllTower and RoleAndTower rows reach the arrow tower regardless.
        buff.SetTowerType(TowerType.Cannon);
        (string Name, BuffController Controller)[] all =
        [
            ("hero", _hero.GetBuffController()),
            ("cannon", TestUnit.Tower(type: TowerType.Cannon).GetBuffController()),
            ("arrow", TestUnit.Tower(type: TowerType.Arrow).GetBuffController()),
            ("monster", _monster.GetBuffController()),
            ("battle", new BuffController(BuffTargetType.Passive | BuffTargetType.GlobalUnique, listenToEvents: false)),
        ];
        // Names are joined in the order of the array, so expected strings must follow it; no taker
        // gives an empty string.
        Assert.Equal(expected, string.Join(' ', all.Where(one => one.Controller.ShouldProcessGameSelectBuff(buff)).Select(one => one.Name)));
        // A BuffAddTower is turned down by all five controllers, whichever target it carries.
        Assert.DoesNotContain(all, one => one.Controller.ShouldProcessGameSelectBuff(new BuffAddTower("", target, [])));
    }

    private sealed class OnHit(BuffTriggerTests test, int priority, string name, Func<BigNumber, BigNumber> change) : TestBuff, IHitTrigger
    {
        public int HandlePriority => priority;

        /// <summary>
        /// Implemented explicitly because a C# class cannot declare an ordinary member with its own
        /// name; OnKill below does likewise.
        /// </summary>
        void IHitTrigger.OnHit(UnitAttributes attacker, UnitAttributes target, ref DamageStruct damage)
        {
            test._calls.Add(name);
            damage.Amount = change(damage.Amount);
        }

        /// <summary>
        /// Never equal to another buff, so several OnHit buffs can sit on one hero as separate
        /// entries.
        /// </summary>
        protected override bool IsSameKey(BuffBase other) => false;
    }

    private sealed class OnKill(Action act) : TestBuff, IKillTrigger
    {
        void IKillTrigger.OnKill(UnitAttributes attacker, UnitAttributes target) => act();
    }

    private sealed class Watcher(List<string> calls) : TestBuff, ITowerBuildComplete, ITowerDestroyComplete, ITowerDestroyAfterComplete,
        ITowerUpgradeComplete, IWaveStartTrigger, IWaveEndTrigger, IRoleDieTrigger, IRoleResurrectionTrigger, IRoleInjuredTrigger
    {
        public void OnBuild(int towerID, Vector2 worldPos, int towerIndex) => calls.Add($"built {towerID} at {towerIndex}");

        public void OnDestroy(int towerID, Vector2 worldPos, int towerIndex, int sourceId) => calls.Add($"destroy {sourceId}");

        public void OnDestroyAfter(int towerID, Vector2 worldPos, int towerIndex, int sourceId) => calls.Add($"destroyed {sourceId}");

        public void OnTowerUpgrade(int towerIndex, int towerID, int tileID, int previousLevel, int newLevel) =>
            calls.Add($"level {previousLevel} to {newLevel}");

        /// <summary>
        /// The event carries only the two wave numbers, so the logged True shows that a unit was
        /// supplied on the way to the buff.
        /// </summary>
        public void OnWaveStart(int currentWave, int maxWave, UnitAttributes? unit) => calls.Add($"wave {currentWave} of {maxWave} {unit != null}");

        public void OnWaveEnd(int currentWave, UnitAttributes? unit) => calls.Add($"wave {currentWave} over");

        public void OnRoleDie() => calls.Add("down");

        public void OnRoleResurrection() => calls.Add("back");

        public void OnRoleInjured() => calls.Add("hurt");
    }
}
