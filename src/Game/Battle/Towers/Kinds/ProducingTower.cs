using System.Numerics;

namespace Game;

/// <summary>Makes something again and again.</summary>
public abstract class ProducingTower : TowerBase
{
    private static readonly Vector2 m_ringOffset = new(0, -0.5f);

    private float m_maxCooldown;
    private float m_cur_cooldown;
    private CDProgress? m_cdProgress;

    /// <summary>Seconds from one to the next, without boosts.</summary>
    protected abstract float StartCD { get; }

    /// <summary>The first one comes at once, and no ring shows how long the next one takes.</summary>
    protected virtual bool BeginsReady => false;

    protected abstract void ProductedItem();

    protected override void TowerInit()
    {
        m_unit.GetBaseStats().SpecialAcionCD = StartCD;
        m_maxCooldown = m_unit.SpecialActionCoolDown;
        if (!BeginsReady)
        {
            m_cur_cooldown = m_maxCooldown;
            m_cdProgress = CDProgressManager.Instance.CreateCDPrefab();
            m_cdProgress.Init(m_maxCooldown, m_cur_cooldown);
            m_cdProgress.SetVisible(true);
        }
        EventManager.addEvent<int>(EventName.TowerCDModifier, index =>
        {
            if (index == m_towerIndex)
            {
                Rescale();
            }
        }, m_eventList);
    }

    protected override void Work(float seconds)
    {
        base.Work(seconds);
        m_cur_cooldown -= seconds;
        if (m_cur_cooldown <= 0)
        {
            ProductedItem();
            m_cur_cooldown = m_maxCooldown;
        }
        m_cdProgress?.UpdatePosition(Object.WorldPosition + m_ringOffset);
        m_cdProgress?.UpdateProgress(m_cur_cooldown);
    }

    protected override void OnSelectGameBuff(BuffBase buff)
    {
        if (buff is ICooldownModifier)
        {
            Rescale();
        }
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (m_cdProgress != null)
        {
            CDProgressManager.Peek?.Reuse(m_cdProgress);
        }
    }

    /// <summary>It has something for the hand.</summary>
    protected void ShowGift()
    {
        PlayAttackAnimation();
        Object.GetBelow<FlyingGift>()?.Fly(Object.WorldPosition);
    }

    protected void Shorten(float seconds) => m_cur_cooldown -= seconds;

    /// <summary>Boosts have changed the wait; the part of it that has passed stays passed.</summary>
    protected void Rescale()
    {
        var cooldown = m_unit.SpecialActionCoolDown;
        m_cur_cooldown *= cooldown / m_maxCooldown;
        m_maxCooldown = cooldown;
        if (m_cdProgress != null)
        {
            m_cdProgress.Max = cooldown;
        }
    }
}
