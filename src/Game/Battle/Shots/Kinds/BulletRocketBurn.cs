using System.Numerics;

namespace Game;

/// <summary>Bursts where it was aimed at, and looks like the rocket that it was.</summary>
public sealed class BulletRocketBurn : BulletCannonball
{
    /// <summary>One for each kind of rocket.</summary>
    [Authored] private List<SceneObject> m_looks = [];

    /// <param name="floats">The kind of rocket.</param>
    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        var rocketType = floats is [var type, ..] ? (int)type : 0;
        for (var i = 0; i < m_looks.Count; i++)
        {
            m_looks[i].SetActive(i == rocketType);
        }
        m_animator = Object.GetBelow<Animator>(withInactive: false);
        base.Init(bulletID, attacker, startPos, floats);
    }
}
