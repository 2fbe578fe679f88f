/*
 * Drops experience orbs around the tower after a timed bake that starts once the hero is within
 * range. Work waits for him, then counts m_cur_cooldown down and updates the progress display; at
 * zero SetProduce(false) ends the bake and SpawnOrbs scatters the orbs. isProduce tells which of
 * the two phases runs, and SetProduce changes it together with the timer, the display and the
 * clip.
 */
using System.Numerics;

namespace Game;

/// <summary>Begins to bake experience when the hero comes near, and finishes it whether he stays or not.</summary>
public sealed class TowerStove : TowerBase
{
    private const string Baking = "bake";
    private const string Resting = "rest";
    private const float m_startCD = 20;
    private const int m_minExpCount = 5;
    private const int m_maxExpCount = 10;
    private const float m_range = 2;

    private static readonly Vector2 m_ringOffset = new(0, -0.5f);

    private CDProgress m_cdProgress = null!;
    private float m_maxCooldown;
    private float m_cur_cooldown;
    private bool isProduce;

    protected override void TowerInit()
    {
        // Has to be written before SpecialActionCoolDown is read on the next line, which gives the
        // length of every bake.
        m_unit.GetBaseStats().SpecialAcionCD = m_startCD;
        m_maxCooldown = m_cur_cooldown = m_unit.SpecialActionCoolDown;
        m_cdProgress = CDProgressManager.Instance.CreateCDPrefab();
        m_cdProgress.Init(m_maxCooldown, m_maxCooldown);
        m_cdProgress.SetVisible(false);
    }

    /// <summary>
    /// The base Work still runs the state machine, but this keeps it in Idle.
    /// </summary>
    protected override bool CheckTransitionToAttacking() => false;

    protected override void Work(float seconds)
    {
        base.Work(seconds);
        if (!isProduce)
        {
            if (IsHeroNear(m_range))
            {
                SetProduce(true);
            }
            // The countdown starts with the next frame, so a bake gets its full time.
            return;
        }
        m_cur_cooldown -= seconds;
        m_cdProgress.UpdatePosition(Object.WorldPosition + m_ringOffset);
        m_cdProgress.UpdateProgress(m_cur_cooldown);
        if (m_cur_cooldown <= 0)
        {
            // Refills the timer as well, so time below zero is not carried into the next bake.
            SetProduce(false);
            var (count, most) = SpawnOrbs();
            ZyLog.Log(LogModule.Tmp, $"火炉塔：生产了{count}个经验球,生产范围为{m_minExpCount}-{most}");
            foreach (var buff in GetBuffController().With<IStoveProduce>())
            {
                buff.OnProduceCompleted();
            }
        }
    }

    protected override void OnTowerDestroyed(TowerDestroyReason reason)
    {
        // What is in the oven is not lost.
        if (isProduce)
        {
            SpawnOrbs();
        }
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        CDProgressManager.Peek?.Reuse(m_cdProgress);
    }

    private void SetProduce(bool isOn)
    {
        isProduce = isOn;
        m_cur_cooldown = m_maxCooldown;
        m_cdProgress.SetVisible(isOn);
        Body.Get<Animator>()!.Play(isOn ? Baking : Resting);
    }

    private (int Count, int Most) SpawnOrbs()
    {
        var most = m_maxExpCount;
        foreach (var buff in GetBuffController().With<IStoveProduce>())
        {
            // Each buff receives the limit the one before it returned, so their order can matter;
            // without buffs it stays 10.
            most = buff.GetMaxExpProduceCount(most);
        }
        // The cast cuts off any fraction: 7.8 would give 7 orbs.
        var count = (int)Chance.Rules.Between(m_minExpCount, most);
        for (var i = 0; i < count; i++)
        {
            PickupItemManager.Instance.Pickup(Object.WorldPosition + Chance.Rules.InCircle(m_range), PickupItemID.ExperienceOrb);
        }
        return (count, most);
    }
}
