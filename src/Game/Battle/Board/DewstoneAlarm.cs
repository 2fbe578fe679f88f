namespace Game;

/// <summary>
/// Calls the player, whose eyes are on his towers, while a monster is close to the Dewstone: a sign blinks over it, and a bell rings.
/// </summary>
public sealed class DewstoneAlarm : Component
{
    /// <summary>In cells. Most monsters need some seconds for them.</summary>
    private const float NearDistance = 6;

    private const float LookInterval = 0.25f;
    private const float BellInterval = 1.5f;

    private readonly List<MonsterBase> m_near = [];

    [Authored] private SceneObject m_sign;

    private double m_nextLook;
    private double m_nextBell;

    protected override void Enabled()
    {
        (m_nextLook, m_nextBell) = (0, 0);
        m_sign.SetActive(false);
    }

    protected override void Update()
    {
        if (!World.IsWatched || Clock.Time < m_nextLook || MonsterManager.Peek is not { } monsters)
        {
            return;
        }
        m_nextLook = Clock.Time + LookInterval;
        monsters.FindAlive(Object.WorldPosition, NearDistance, m_near);
        m_sign.SetActive(m_near.Count > 0);
        if (m_near.Count > 0 && Clock.Time >= m_nextBell)
        {
            m_nextBell = Clock.Time + BellInterval;
            AudioManager.Instance?.PlaySound("dewstone_bell");
        }
    }
}
