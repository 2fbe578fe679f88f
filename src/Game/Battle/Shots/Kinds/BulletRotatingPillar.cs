using System.Numerics;

namespace Game;

/// <summary>
/// A string of lanterns that sweeps round its tower like the hand of a clock, as long as the tower reaches. It hits everybody once in
/// each turn. The tower makes it, sets it up and sends it away.
/// </summary>
public sealed class BulletRotatingPillar : BulletBase
{
    private const float m_flashTime = 0.1f;
    private const float FullTurn = 360;

    /// <summary>One piece of the string. Its children are the usual look, and that while it hits.</summary>
    [Authored] private SceneObject m_itemTemplate;

    /// <summary>Length of a piece, in cells.</summary>
    [Authored] private float m_itemSpacing = 1;

    private readonly List<SceneObject> m_items = [];
    private SceneObject? m_pivot;
    private float m_baseAttackSpeed;
    private float m_baseDegPerSecond;
    private float m_accumAngle;
    private float m_flashTimer;
    private int m_length;

    /// <summary>Degrees against the clock; at 0 it points up.</summary>
    public float CurrentAngle { get; private set; }

    /// <param name="baseAttackSpeed">The attack speed at which it needs the given time for a turn.</param>
    public void SetupPillar(SceneObject pivot, float phaseDeg, float baseAttackSpeed, float basePeriodSeconds, bool counterClockwise)
    {
        (m_pivot, CurrentAngle, m_baseAttackSpeed) = (pivot, phaseDeg, baseAttackSpeed);
        m_baseDegPerSecond = basePeriodSeconds > 0 ? (counterClockwise ? FullTurn : -FullTurn) / basePeriodSeconds : 0;
        ApplyLength();
        ApplyTransform();
    }

    public void DespawnPillar() => OnDead();

    /// <summary>It is there from its next frame on.</summary>
    public void SetAngle(float angleDeg) => CurrentAngle = angleDeg;

    /// <summary>Lets the look of a hit last shorter. Each frame does so by itself.</summary>
    public void TickFlash(float dt)
    {
        if (m_flashTimer > 0)
        {
            m_flashTimer -= dt;
            ShowHit(m_flashTimer > 0);
        }
    }

    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        m_timeLife = float.PositiveInfinity;
        m_autoDestroy = false;
        m_pivot = null;
        (m_accumAngle, m_flashTimer, m_length) = (0, 0, 0);
        m_itemTemplate.SetActive(false);
        m_items.ForEach(static item => item.SetActive(false));
    }

    protected override void BulletDotMove()
    {
        if (m_pivot == null)
        {
            return;
        }
        var factor = m_baseAttackSpeed > 0 ? m_unit.AttackSpeed / m_baseAttackSpeed : 1;
        var turn = Clock.Step * factor * m_baseDegPerSecond;
        CurrentAngle += turn;
        ApplyLength();
        ApplyTransform();
        AttackNew();
        TickFlash(Clock.Step);
        m_accumAngle += Math.Abs(turn);
        if (m_accumAngle >= FullTurn)
        {
            m_accumAngle -= FullTurn;
            ClearProjectileTargetDedup();
        }
    }

    protected override void OnAoeHit(List<UnitAttributes> targets)
    {
        base.OnAoeHit(targets);
        m_flashTimer = m_flashTime;
        ShowHit(true);
    }

    /// <summary>It reaches as far as its tower does at this moment.</summary>
    private void ApplyLength()
    {
        var reach = Math.Max(0, m_unit.AttackRange);
        var area = (BoxCollider)m_collider!;
        area.Size = area.Size with { Y = reach };
        area.Offset = area.Offset with { Y = reach / 2 };
        var length = Math.Max(1, (int)MathF.Round(reach / m_itemSpacing));
        if (length == m_length)
        {
            return;
        }
        m_length = length;
        while (m_items.Count < length)
        {
            var item = SceneCopy.Make(m_itemTemplate, m_itemTemplate.Parent, active: true);
            item.Position = new Vector2(0, (m_items.Count + 1.5f) * m_itemSpacing);
            m_items.Add(item);
        }
        for (var i = 0; i < m_items.Count; i++)
        {
            m_items[i].SetActive(i < length);
        }
        ShowHit(false);
    }

    private void ApplyTransform() => (Object.WorldPosition, Object.Rotation) = (m_pivot!.WorldPosition, CurrentAngle);

    private void ShowHit(bool isHitting)
    {
        foreach (var item in m_items)
        {
            item.Children[0].SetActive(!isHitting);
            item.Children[1].SetActive(isHitting);
        }
    }
}
