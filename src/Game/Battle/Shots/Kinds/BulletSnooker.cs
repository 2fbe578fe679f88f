using System.Numerics;

namespace Game;

/// <summary>A marble. It lies in the spoon of its tower until it is aimed at somebody, and bursts there.</summary>
public sealed class BulletSnooker : BulletCakeSpit
{
    private const float LongestFlight = 7;
    private const float FlashDuration = 0.5f;
    private const string Flying = "fly";
    private const string Ball = "ball";

    private SpriteWhiteFlash? m_whiteFlash;

    public bool IsShoot { get; private set; }

    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        m_timeLife = float.PositiveInfinity;
        IsShoot = false;
        m_whiteFlash?.Init(FlashDuration, endVisible: true, startProgress: 0, endProgress: 1);
    }

    public override void SetTarget(SceneObject? target, Vector2 targetPos)
    {
        base.SetTarget(target, targetPos);
        m_timeLife = m_time + LongestFlight;
        IsShoot = true;
        m_animator?.Play(Flying);
    }

    /// <summary>Shows that there is a new one.</summary>
    public void PlayWhiteFlash()
    {
        if (m_whiteFlash == null)
        {
            ZyLog.LogError(LogModule.Battle, "not find white flash");
            return;
        }
        m_whiteFlash.Play();
    }

    protected override void Created()
    {
        base.Created();
        m_whiteFlash = Object.FindBelow(Ball)?.GetOrAdd<SpriteWhiteFlash>();
    }

    /// <summary>Marbles grow with the size itself, not with its root.</summary>
    protected override void SetScale(float size) => base.SetScale(size * size);

    protected override void BulletMove()
    {
        if (!IsShoot)
        {
            return;
        }
        base.BulletMove();
        if (IsDead)
        {
            ZyLog.Log(LogModule.Tmp, "<color=red>boom</color>");
        }
    }
}
