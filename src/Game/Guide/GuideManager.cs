namespace Game;

/// <summary>Leads new players through the game, one group of steps at a time.</summary>
public sealed class GuideManager : Manager<GuideManager>
{
    private const int FirstStage = 4001;

    private bool m_hasTrackedControl;

    /// <summary>The group that runs now, or an empty text.</summary>
    public string GetCurrentGuideKey() => "";

    /// <summary>Something has happened that a guide may have waited for.</summary>
    public void NotifyGameEvent(string eventKey)
    {
    }

    /// <summary>What a step points at may be there now.</summary>
    public void RefreshGuideTarget()
    {
    }

    /// <summary>The player steers. How long it took a new one to find out is told once.</summary>
    public void TryTrackFirstControl()
    {
        if (!m_hasTrackedControl && GameData.Peek is { CurGameStage: FirstStage })
        {
            m_hasTrackedControl = true;
            DotSystem.Track("first_control", ((int)Clock.RealTime).ToString());
        }
    }

    /// <summary>The player is about to wear a weapon.</summary>
    public void TryTrackWeaponEquipComplete()
    {
    }

    /// <summary>The player is about to place a tower.</summary>
    public void TryTrackTowerEquipComplete()
    {
    }
}
