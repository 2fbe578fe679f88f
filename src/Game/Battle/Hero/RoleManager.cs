/*
 * Makes the hero at the start of a battle, waits out his defeats and answers what others ask about
 * him. preloadRole must have stored the ids before Game_Start leads to CreateRole, which builds
 * the object, the numbers and the bar. Game_Role_Die leads to OnRoleDie, which may lay down a
 * corpse and starts the waiting routine; that one puts the same hero back with the same
 * UnitAttributes. So m_curRole stays set while he is beaten, and its IsDeathState tells whether he
 * is.
 */
using System.Numerics;

namespace Game;

/// <summary>Brings the hero into a battle and, some time after a defeat, back. His numbers are made once and outlive his defeats.</summary>
public sealed class RoleManager : Manager<RoleManager>, IBattleDataGetter
{
    private const string RoleCorpse = "RoleCorpse";
    private const float ReviveSeconds = 15;
    private const int HealthRecoveryBuff = 40000;

    // Where monsters look for a hero who is not there.
    private static readonly Vector2 s_nowhere = new(999, 999);

    private RoleBase? m_curRole;
    private SceneObject? m_roleCorpse;
    private int m_heroLevel;
    private int m_heroRarity;
    /// <summary>
    /// OnRoleDie stops the last wait before it starts another, so two never run side by side.
    /// </summary>
    private Routine? m_reviveWait;

    /// <summary>
    /// Made in CreateRole and kept when the hero is deleted, so his score can still be read;
    /// Destroy sets it to null.
    /// </summary>
    public UnitAttributes? m_unit { get; private set; }

    public int m_heroId { get; private set; }

    /// <summary>The key of his numbers and of his line on the score board.</summary>
    public int m_curRoleId { get; private set; }

    /// <summary>What his skills mean in this battle.</summary>
    public List<BuffBase> m_heroBuffList { get; private set; } = [];

    /// <summary>The hero on the board, also while he is beaten.</summary>
    public SceneObject? RoleObject => m_curRole?.Object;

    /// <summary>Comes before all else, since the offers of a battle depend on his skills.</summary>
    public void preloadRole(int roleId, int heroId, int level, int rarity)
    {
        (m_curRoleId, m_heroId, m_heroLevel, m_heroRarity) = (roleId, heroId, level, rarity);
        ZyLog.Log(LogModule.Tmp, $"<color=orange>对应RoleId {roleId} HeroId {heroId}</color>");
        var skills = HeroSkills.Of(heroId, level);
        ZyLog.Log(LogModule.Tmp, $"<color=orange>需要添加的技能 {string.Join(", ", skills)}</color>");
        // Replaces the whole list, so nothing of a hero loaded earlier stays.
        m_heroBuffList = HeroSkills.MakeBuffs(skills);
        ZyLog.Log(LogModule.Tmp, $"<color=orange>需要添加的BUFF：{string.Join(", ", m_heroBuffList)}</color>");
    }

    public override void Init()
    {
        base.Init();
        // What is sent along is not needed here; only the fall itself counts.
        EventManager.addEvent<EventRoleDieAction, Dictionary<EventRoleDieAction, int>>(EventName.Game_Role_Die, (_, _) => OnRoleDie(), m_eventList);
        EventManager.addEvent(EventName.Game_Start, CreateRole, m_eventList);
    }

    public override void Destroy()
    {
        base.Destroy();
        // Stopped before the hero is deleted, so that no revival comes after him.
        m_reviveWait?.Stop();
        DeleteRole();
        DeleteCorpse();
        m_unit?.RemoveEventList();
        m_unit = null;
    }

    /// <summary>Far away when there is no hero, and for monsters also while he is beaten.</summary>
    public Vector2 GetRolePosition(UnitType asker) =>
        m_curRole != null && (asker != UnitType.Enemy || !m_curRole.IsDeathState) ? m_curRole.Object.WorldPosition : s_nowhere;

    /// <summary>Null also while he is beaten.</summary>
    public SceneObject? GetRoleObject() => m_curRole is { IsDeathState: false } hero ? hero.Object : null;

    /// <summary>A monster strikes him.</summary>
    public void AttackRole(UnitAttributes attacker)
    {
        // A ghost is still in the death state, so monsters do not strike him either.
        if (m_curRole is { IsDeathState: false } hero)
        {
            hero.TakeDamage(attacker, attacker.CalculateDamage(hero.GetUnit(), AbnormalState.None));
        }
    }

    public Sprite? GetRoleIcon() => AssetBundleManager.Instance.GetRoleBodySprite(m_heroId);

    /// <summary>
    /// Gives one line, with zeros as long as no numbers have been made.
    /// </summary>
    public Dictionary<int, BattleScoreboard> GetBattleData() =>
        new() { [m_curRoleId] = new BattleScoreboard(m_unit?.TotalDamageDealt ?? BigNumber.Zero, m_unit?.KillNumber ?? 0) };

    private void CreateRole()
    {
        // Cleared before the lookup, so a hero who cannot be found leaves the board without one.
        DeleteCorpse();
        DeleteRole();
        // The row names the prefab; he needs both the row and a template of that name.
        if (CsvConfigManager.GetConfig<CsvHero>(m_heroId) is not { } row || AssetPacks.Current.Find<Template>(row.PrefabName) is not { } template)
        {
            ZyLog.LogError(LogModule.Battle, $"hero not found {m_heroId}");
            return;
        }
        var hero = template.Make(Object, active: true);
        m_unit = CreateUnit(hero);
        m_curRole = hero.Get<RoleBase>()!;
        // Init comes before SetStartPoint: its Appear stops slides and would cut off the one that
        // SetStartPoint may begin. The event below goes out last, when place and weapon are set.
        m_curRole.Init(HpProgressManager.Instance.CreateHpPrefab(), m_unit);
        m_curRole.SetStartPoint(BattleBoard.HeroStart);
        m_curRole.SetWeapon(GameData.Instance.CurWeaponID);
        EventManager.sendEvent(EventName.Game_Role_Created, hero);
    }

    private UnitAttributes CreateUnit(SceneObject owner)
    {
        var data = GameData.Instance;
        var battle = GameManager.Instance;
        var weapon = CsvConfigManager.GetConfig<CsvItem>(data.CurWeaponID);
        UnitAttributes unit = new();
        unit.SetBaseStats(StatsWith(weapon));
        unit.SetBonusStats(new BonusStats());
        // The controllers come before the buffs, which are added through them further down.
        unit.EnsureBuffController(BuffTargetType.Role, true);
        unit.EnsureDebuffController(BuffTargetType.Role, false);
        unit.SetOwnerTransform(owner);
        unit.SetType(UnitType.Hero);
        unit.SetAccountLevelModifier(0);
        Add(data.GetInventroyModifiers(BuffTargetType.Role));
        Add(battle.GetHeroBuff(BuffTargetType.Role));
        Add(battle.GetAbilityBuff(BuffTargetType.Role));
        // Level and rarity from preloadRole enter here, as two boosts made on the spot.
        Add([
            new AttackBoostBuff("", BuffTargetType.Role, [HeroRaise.GetAttackBonus(m_heroLevel, m_heroRarity)]),
            new HealthBoostBuff("", BuffTargetType.Role, [HeroRaise.GetHpBonus(m_heroLevel, m_heroRarity)]),
        ]);
        // This one and the weapon's go straight to the controller, so they do not get the source
        // group that Add sets.
        unit.GetBuffController().AddBuff(BuffManager.CsvIdToBuff(HealthRecoveryBuff));
        // A knockback for axe and spear; for other weapons GetWeaponBuff gives null, which is
        // passed on.
        unit.GetBuffController().AddBuff(WeaponManager.GetWeaponBuff(data.CurWeaponID));
        // Comes after the health boosts, so that his starting health counts them in.
        unit.SetCurrHealth();
        return unit;

        void Add(List<BuffBase> buffs)
        {
            foreach (var buff in buffs)
            {
                // Set first, so the buff carries its group when the unit takes it in.
                buff.SetSourceGroup(ModifierSourceGroup.OutGameProgression);
                unit.AddBuff(buff);
            }
        }
    }

    private UnitStats StatsWith(CsvItem? weapon)
    {
        // An id without a row gets the values of an empty CsvRole.
        UnitStats stats = new(CsvConfigManager.GetConfig<CsvRole>(m_curRoleId) ?? new CsvRole());
        // Without a weapon he never attacks.
        if (weapon is { AttackInterval: > 0 })
        {
            stats.SetAttackSpeedAndkInterval(weapon.AttackInterval);
            // The weapon's range replaces both; TryAttack searches with AttackRange.
            stats.AttackRange = stats.ProjectileRange = weapon.Range;
        }
        return stats;
    }

    private void OnRoleDie()
    {
        // A hero who became a ghost leaves no corpse. Die has settled that before it sends the
        // event.
        if (m_curRole is { ShouldCreateCorpseOnDeath: true })
        {
            CreateCorpse(m_curRole.Object.WorldPosition);
        }
        m_reviveWait?.Stop();
        m_reviveWait = StartRoutine(WaitReviveRole());
        EventManager.sendEvent(EventName.Battle_Board_Shake, BoardShake.ShakeTier.Collapse);
    }

    private IEnumerator<Wait> WaitReviveRole()
    {
        EventManager.sendEvent(EventName.Game_Role_WaitCreate, ReviveSeconds);
        yield return Wait.Seconds(ReviveSeconds);
        DeleteCorpse();
        // If he was deleted meanwhile, nobody is revived, yet the event below is still sent.
        if (m_curRole != null && m_unit != null)
        {
            m_curRole.SetStartPoint(BattleBoard.HeroReturn);
            // Health comes before Revive, whose Appear puts it on the bar.
            m_unit.SetCurrHealth();
            m_curRole.Revive(m_unit);
        }
        // Revive has stopped any slide that SetStartPoint began; on this event the hero checks his
        // place again.
        EventManager.sendEvent(EventName.Game_Role_Resurrection);
    }

    private void CreateCorpse(Vector2 position)
    {
        DeleteCorpse();
        if (AssetPacks.Current.Find<Template>(RoleCorpse) is { } template)
        {
            // Hangs under the manager, since the fallen hero's own object is switched off.
            m_roleCorpse = template.Make(Object, active: true);
            m_roleCorpse.WorldPosition = position;
            return;
        }
        ZyLog.LogError(LogModule.Tmp, $"{RoleCorpse} is missing");
    }

    private void DeleteCorpse()
    {
        m_roleCorpse?.Destroy();
        m_roleCorpse = null;
    }

    private void DeleteRole()
    {
        if (m_curRole != null)
        {
            m_curRole.Object.Destroy();
            m_curRole = null;
            // Sent only when there was a hero, and after m_curRole is null, so a listener who asks
            // for him gets none.
            EventManager.sendEvent(EventName.Game_Role_Destroyed);
        }
    }
}
