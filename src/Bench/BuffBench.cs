/*
 * Times units that carry many buffs and debuffs: asking for their stats in a frame, exchanging
 * hits, and arriving and leaving. The constructor loads two arrays of units that the measurements
 * share, so their order matters. Frame runs first, Hit then works on units that Frame has already
 * advanced, and ComeAndGo comes last, with thirty fresh units of its own in each round while the
 * others stay loaded.
 */
using System.Numerics;
using Game;
using Tables;

namespace Bench;

/// <summary>Sixty towers with twenty buffs each against 300 monsters with a poison and a stun behind them.</summary>
internal sealed class BuffBench
{
    private readonly UnitAttributes[] _towers = Make(60, UnitType.Tower, BuffTargetType.Tower);
    private readonly UnitAttributes[] _monsters = Make(300, UnitType.Enemy, BuffTargetType.Enemy);

    public BuffBench()
    {
        var groups = Enum.GetValues<ModifierSourceGroup>();
        foreach (var tower in _towers)
        {
            for (var i = 0; i < 20; i++)
            {
                // Twenty passes give each tower ten buffs of either kind. The source group moves
                // on with i and starts over after the last enum value.
                BuffBase buff = i % 2 == 0
                    ? new AttackBoostBuff("", BuffTargetType.Tower, [5])
                    : new AttackSpeedBuff("", BuffTargetType.Tower, [5]);
                buff.SetSourceGroup(groups[i % groups.Length]);
                tower.AddBuff(buff);
            }
        }
        foreach (var monster in _monsters)
        {
            // The first tower is handed to the poison of each monster, whichever tower hits that
            // monster later.
            monster.AddDebuff(new PoisonDebuff().Begin(0.0001f, 100_000, 0, _towers[0]));
            monster.AddDebuff(new StunImmunityDebuff().Begin(100_000, 1));
        }
    }

    /// <summary>Keeps the work from being left out.</summary>
    public float Sum { get; private set; }

    public IEnumerable<Measurement> Measure()
    {
        var (values, valueBytes) = Rounds.Measure(Frame);
        yield return new Measurement("60 towers and 300 monsters with buffs", values, 0.1, "ms");
        yield return new Measurement("  allocated", valueBytes, 0, "bytes");
        var (hits, hitBytes) = Rounds.Measure(Hit);
        yield return new Measurement("300 hits", hits, 0.4, "ms");
        yield return new Measurement("  allocated", hitBytes, 0, "bytes");
        var (arrivals, _) = Rounds.Measure(ComeAndGo);
        yield return new Measurement("30 monsters come and go among them", arrivals, 0.13, "ms");
    }

    private static UnitAttributes[] Make(int count, UnitType type, BuffTargetType target)
    {
        var units = new UnitAttributes[count];
        for (var i = 0; i < count; i++)
        {
            units[i] = new UnitAttributes
            {
                m_baseStats = new UnitStats
                {
                    Attack = BigNumber.FromDouble(10),
                    MaxHealthBig = BigNumber.FromPow(10, 10, 30),
                    AttackSpeed = 1,
                    MoveSpeed = 1,
                },
                m_bonusStats = new BonusStats(),
            };
            units[i].EnsureBuffController(target, listenToEvents: true);
            units[i].EnsureDebuffController(target, listenToEvents: false);
            units[i].SetType(type);
            units[i].SetCurrHealth();
        }
        return units;
    }

    // What towers and monsters ask in every frame.
    private void Frame(float time)
    {
        foreach (var tower in _towers)
        {
            // The step is fixed at a sixtieth of a second and the time argument is left aside, so
            // each round advances the units by the same amount.
            tower.Update(1 / 60f);
            Sum += tower.AttackInterval + tower.AttackRange;
        }
        foreach (var monster in _monsters)
        {
            monster.Update(1 / 60f);
            Sum += monster.MoveSpeed + monster.AttackInterval + monster.HealthRatio;
        }
    }

    private static void ComeAndGo(float time)
    {
        foreach (var monster in Make(30, UnitType.Enemy, BuffTargetType.Enemy))
        {
            monster.RemoveEventList();
        }
    }

    private void Hit(float time)
    {
        for (var i = 0; i < _monsters.Length; i++)
        {
            // Towers take turns: monster 125 meets tower 125 % 60 = 5, so each of the 60 towers
            // strikes five of the 300 monsters in a round.
            var tower = _towers[i % _towers.Length];
            var hit = tower.CalculateDamage(_monsters[i], AbnormalState.None);
            hit.ImpactDirection = Vector2.UnitX;
            // The hit goes by reference through both calls, so whatever OnHit changes in it
            // reaches ApplyDamage. Swapping the calls would lose that.
            tower.OnHit(tower, _monsters[i], ref hit);
            _monsters[i].ApplyDamage(tower, ref hit);
        }
    }
}
