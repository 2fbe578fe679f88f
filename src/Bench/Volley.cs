using System.Numerics;
using Engine;
using Game;

namespace Bench;

/// <summary>Keeps many shots in the air, at one monster after another and always from as far: so as many hit for each that flies.</summary>
internal sealed class Volley
{
    private const int Arrow = 1030;

    private readonly List<MonsterBase> _targets;
    private int _known;
    private int _fired;

    public Volley(List<MonsterBase> targets)
    {
        _targets = targets;
        Flight.Count = 0;
    }

    /// <summary>Fires as many as have come to their end.</summary>
    public void Keep(int count)
    {
        for (var shots = BulletManager.Instance.Object.Children; _known < shots.Count; _known++)
        {
            shots[_known].Add<Flight>();
        }
        for (var flying = Flight.Count; flying < count; flying++)
        {
            var target = _targets[_fired % _targets.Count].Object;
            var start = target.WorldPosition + new Vector2(0, 12 + _fired++ % 25 * 0.6f);
            BulletManager.Instance.OpenFire(start, target.WorldPosition, Arrow, RoleManager.Instance.m_unit!, target);
        }
    }

    /// <summary>Counts the shots in flight. To go through all of them would be a part of each measured frame that no battle has.</summary>
    private sealed class Flight : Component
    {
        public static int Count { get; set; }

        protected override void Enabled() => Count++;

        protected override void Disabled() => Count--;
    }
}
