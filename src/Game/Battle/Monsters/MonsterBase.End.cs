/*
 * Takes a beaten monster from its last hit back to its pool. Entering the Dead state runs Die,
 * which sends the news and then either starts the animated ending, closed by OnEndingOver, or sets
 * up the material that Dissolve fades out. Both ways meet in ObjectReuse, which lets go of what
 * was borrowed, parks the copy and calls the pool's action.
 */
namespace Game;

// Its last moments: the news, an ending of its own, and back to the others.
public partial class MonsterBase
{
    private const string EndingNumber = "DeadID";
    private const int UsualEnding = 1;
    private const float DissolveSeconds = 1;

    private void Die()
    {
        // One killed during its fade-in would otherwise end half transparent.
        m_spriteGroupAlpha.StopFade();
        m_spriteGroupAlpha.SetAlpha(1);
        HideMarks();
        SendDeathEvents();
        if (m_effect == null)
        {
            m_bodyRenderer.Material = AssetBundleManager.Instance.LoadLocalAsset<Material>(AssetBundleName.Material, "Dissolve");
            m_bodyRenderer.MaterialValue = 1;
            return;
        }
        if (m_monsterConfig == null)
        {
            ZyLog.LogError(LogModule.Battle, $"monster is error {MonsterID}");
        }
        m_body.SetActive(false);
        m_effect.SetActive(true);
        m_animator?.Set(EndingNumber, m_monsterConfig?.DeadAnimation ?? UsualEnding);
    }

    /// <summary>In place of an ending of its own.</summary>
    private void Dissolve()
    {
        if (m_effect != null)
        {
            return;
        }
        // MaterialValue falls from 1 to 0 in DissolveSeconds: with steps of 0.02 s that takes
        // about 50 updates. IsActing stays true meanwhile, since the states run only then.
        m_bodyRenderer.MaterialValue -= Clock.Step / DissolveSeconds;
        if (m_bodyRenderer.MaterialValue <= 0)
        {
            m_bodyRenderer.Material = null;
            ObjectReuse();
        }
    }

    private void OnEndingOver()
    {
        m_animator?.Set(EndingNumber, 0);
        ObjectReuse();
    }

    private void HideMarks()
    {
        m_hpProgress?.SetVisible(false);
        m_debuffView?.SetVisible(false);
    }

    // What the kill earns is up to those who listen.
    private void SendDeathEvents()
    {
        if (m_hasSentDeathEvents)
        {
            return;
        }
        // Set before sending, so a listener that causes another ending cannot send the news twice.
        // The news carries the position, so it has to go out before ObjectReuse parks the copy.
        m_hasSentDeathEvents = true;
        EventManager.sendEvent(EventName.Game_Enemy_Die, RuntimeID, EnemyType, SpawnSource, MonsterID);
        if (IsLeader && SpawnSource == EnemySpawnSource.Wave)
        {
            EventManager.sendEvent(EventName.Game_Boss_Or_Elite_Die, EnemyType, WaveProgress);
        }
        EventManager.sendEvent(EventName.Game_Enemy_Die_Point, Object.WorldPosition, SpawnSource, WaveProgress);
    }

    /// <summary>The battle has ended around it.</summary>
    protected override void OnDestroyed()
    {
        // An idle copy has let go already.
        if (m_isInit)
        {
            LetGo();
        }
    }

    private void ObjectReuse()
    {
        if (!m_isInit)
        {
            return;
        }
        LetGo();
        StopAttack();
        Object.Position = s_parking;
        // Taken out of the field before the call: if the action hands the copy out again at once,
        // a newly set one is not wiped.
        var reuse = m_OnObjectReuse;
        m_OnObjectReuse = null;
        reuse?.Invoke();
    }

    // Else each one beaten would go on listening for the rest of the battle.
    private void LetGo()
    {
        // From here IsDead answers true and Update does nothing until the next Init.
        IsActing = m_isInit = false;
        m_hpProgress?.ObjectReuse();
        m_hpProgress = null;
        m_debuffView?.ObjectReuse();
        m_debuffView = null;
        m_unit.RemoveEventList();
    }
}
