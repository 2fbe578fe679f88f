using System.Numerics;

namespace Game;

/// <summary>The hero's volleys that are still under way; a new one does not end those before it. Their lists are used again and again.</summary>
public sealed class HeroVolleys
{
    private const float ShotInterval = 0.3f;

    private readonly List<Volley> m_running = [];
    private readonly Stack<Volley> m_idle = [];

    private sealed class Volley
    {
        public readonly List<MonsterBase> Targets = [];
        public int ShotsLeft;
        public float Wait;
    }

    /// <returns>How many targets it has; without any there is no volley.</returns>
    public int Begin(List<Collider> near, Vector2 from, float range, int shots)
    {
        var volley = m_idle.TryPop(out var used) ? used : new Volley();
        volley.Targets.Clear();
        foreach (var collider in near)
        {
            if (MonsterBase.AliveAt(collider) is { } monster && Vector2.Distance(from, monster.Object.WorldPosition) <= range)
            {
                volley.Targets.Add(monster);
            }
        }
        if (volley.Targets.Count == 0)
        {
            m_idle.Push(volley);
            return 0;
        }
        (volley.ShotsLeft, volley.Wait) = (shots, 0);
        m_running.Add(volley);
        return volley.Targets.Count;
    }

    /// <param name="shoot">Fires one shot of a volley; false ends it.</param>
    public void Update(float step, Func<List<MonsterBase>, bool> shoot)
    {
        for (var i = m_running.Count - 1; i >= 0; i--)
        {
            var volley = m_running[i];
            volley.Wait -= step;
            if (volley.Wait > 0)
            {
                continue;
            }
            volley.Wait = ShotInterval;
            volley.Targets.RemoveAll(static monster => monster.IsDead());
            if (volley.Targets.Count == 0 || !shoot(volley.Targets) || --volley.ShotsLeft == 0)
            {
                m_running.RemoveAt(i);
                m_idle.Push(volley);
            }
        }
    }

    public void Clear() => m_running.Clear();
}
