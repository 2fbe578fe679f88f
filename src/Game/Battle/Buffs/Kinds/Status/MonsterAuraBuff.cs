/*
 * On each update the monsters now in range are compared with those of the last pass: newcomers get
 * the debuff, and those who left lose it. Subclasses fill the debuff in and must key it with
 * RuntimeID, because Find relies on that id both to avoid doubles and to take it back. TakeBackAll
 * clears the aura and its memory, so a later update treats everyone in range as new.
 */
using System.Runtime.InteropServices;

namespace Game;

/// <summary>Keeps a debuff on all monsters near its owner: how far in cells, and how strong in percent.</summary>
public abstract class MonsterAuraBuff<T>(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IGiver where T : BuffBase, IPassingState, new()
{
    /// <summary>
    /// Shared by all auras with the same T, so its content counts only within one Update; what must
    /// last is copied to _lastFound.
    /// </summary>
    private static readonly List<MonsterBase> s_found = [];

    private readonly float _radius = floats[0];
    private readonly float _percent = floats[1];
    private readonly List<MonsterBase> _lastFound = [];
    private HashSet<MonsterBase> _lastInRange = [];
    private HashSet<MonsterBase> _inRangeCache = [];

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        if (!m_ownerTransform.IsAlive() || _percent <= 0 || _radius <= 0)
        {
            return;
        }
        MonsterManager.Instance.FindAlive(m_ownerTransform.WorldPosition, _radius, s_found);
        // In most frames nobody comes or goes.
        if (CollectionsMarshal.AsSpan(s_found).SequenceEqual(CollectionsMarshal.AsSpan(_lastFound)))
        {
            return;
        }
        // Also reached when the same monsters come in another order, since the comparison heeds
        // order; the sets below then find no change.
        _lastFound.Clear();
        _lastFound.AddRange(s_found);
        // The swap at the end leaves the set of the pass before last in here, so it must be
        // emptied first.
        _inRangeCache.Clear();
        foreach (var monster in s_found)
        {
            _inRangeCache.Add(monster);
            if (!_lastInRange.Contains(monster) && Find(monster) == null)
            {
                monster.GetUnit().AddDebuff(FillIn(monster.GetUnit().GetDebuffController().Spare<T>(), _percent));
            }
        }
        // If A and B were in range and now B and C are, C has just got the debuff and A loses it
        // here.
        foreach (var monster in _lastInRange)
        {
            if (!_inRangeCache.Contains(monster))
            {
                TakeBack(monster);
            }
        }
        (_lastInRange, _inRangeCache) = (_inRangeCache, _lastInRange);
    }

    public void TakeBackAll()
    {
        foreach (var monster in _lastInRange)
        {
            TakeBack(monster);
        }
        _lastInRange.Clear();
        _lastFound.Clear();
    }

    /// <summary>One that lasts for good and is known by this buff's runtime id.</summary>
    protected abstract T FillIn(T debuff, float percent);

    private void TakeBack(MonsterBase monster)
    {
        if (Find(monster) is { } debuff)
        {
            monster.GetUnit().RemoveDebuff(debuff);
        }
    }

    private T? Find(MonsterBase monster) => monster.GetDebuffController()?.FindBuffBySourceId<T>(RuntimeID);
}
