using System.Numerics;

namespace Game;

/// <summary>Something on the ground that the hero can have. It may hop to its place first; when he comes near, it flies to him.</summary>
public abstract class PickupItemBase : Component
{
    private const float LiftHeight = 1;
    private const float LiftDuration = 0.3f;
    private const float LiftScale = 1.2f;
    private const float FlightDuration = 0.5f;
    private const float ArrivalScale = 0.5f;

    // Enough to run for it from anywhere on the board.
    private const float WarningTime = 6;

    /// <summary>Over the ground and its rings, below all who walk there.</summary>
    private const int OrderOnGround = -1;

    /// <summary>Over towers: on its way, and where one stands on its place.</summary>
    private const int OrderAbove = 2;

    [Authored] protected SpriteRenderer m_sprite;

    private static int s_runTimeID;

    private Animator? m_looks;
    private SpriteGroup m_figure = null!;
    private ObjectPool<PickupItemBase> m_pool = null!;
    private State m_state;
    private UnitAttributes? m_collector;
    private Vector2 m_startPos;
    private double m_spawnTime;

    // In the present state, also in a pause.
    private float m_seconds;

    private enum State { Gone, Dropping, Waiting, Flying }

    /// <summary>Seconds of the battle until it is gone when nobody comes for it.</summary>
    protected virtual float LifeTime => float.PositiveInfinity;

    /// <summary>Another one each time a copy comes out of its pool.</summary>
    public int RunTimeID { get; private set; }

    public bool IsPlaying => m_state is State.Dropping or State.Flying;

    /// <param name="extra">What it needs to know, each kind something else.</param>
    /// <param name="pool">Takes it back when it is over.</param>
    public void Init(Vector2 point, float[] extra, ObjectPool<PickupItemBase> pool)
    {
        Object.WorldPosition = m_startPos = point;
        Object.Scale = Vector2.One;
        Object.Rotation = 0;
        RunTimeID = s_runTimeID++;
        m_pool = pool;
        m_spawnTime = Clock.Time;
        Enter(State.Dropping);
        OnInit(extra);
    }

    /// <summary>He is near enough.</summary>
    public void OnPickup(UnitAttributes hero)
    {
        if (m_state == State.Waiting)
        {
            m_collector = hero;
            m_startPos = Object.WorldPosition;
            Enter(State.Flying);
        }
    }

    protected abstract void OnInit(float[] extra);

    /// <summary>It has reached the hero.</summary>
    protected abstract void OnApply();

    /// <summary>Moves it to its place.</summary>
    /// <returns>False when it has arrived.</returns>
    protected virtual bool Drop(Vector2 start, float seconds) => false;

    protected override void Created() => (m_looks, m_figure) = (Object.GetBelow<Animator>(), Object.GetBelow<SpriteGroup>()!);

    protected override void Update()
    {
        m_seconds += Clock.RealStep;
        switch (m_state)
        {
            case State.Dropping when !Drop(m_startPos, m_seconds):
                Enter(State.Waiting);
                break;
            case State.Waiting:
                Wait(LifeTime - (Clock.Time - m_spawnTime));
                break;
            case State.Flying:
                Fly();
                break;
        }
    }

    private void Wait(double secondsLeft)
    {
        if (secondsLeft <= 0)
        {
            Recycle();
            return;
        }
        m_looks?.Set("IsLeaving", secondsLeft <= WarningTime);
        m_figure.Order = TileMapHelper.Instance.GetTileGridStruct(Object.WorldPosition).TowerIndex > 0 ? OrderAbove : OrderOnGround;
    }

    // Up first, then after him wherever he runs.
    private void Fly()
    {
        var lift = EaseCurve.At(Ease.OutQuad, Math.Min(m_seconds / LiftDuration, 1));
        var part = EaseCurve.At(Ease.InQuad, Math.Clamp((m_seconds - LiftDuration) / FlightDuration, 0, 1));
        var top = m_startPos + new Vector2(0, LiftHeight * lift);
        Object.WorldPosition = m_collector!.OwnerTransform is { } hero && hero.IsAlive() ? Vector2.Lerp(top, hero.WorldPosition, part) : top;
        Object.Scale = new Vector2(float.Lerp(float.Lerp(1, LiftScale, lift), ArrivalScale, part));
        if (part >= 1)
        {
            OnApply();
            Recycle();
        }
    }

    private void Recycle()
    {
        Enter(State.Gone);
        m_pool.ReturnObject(this);
    }

    private void Enter(State state)
    {
        (m_state, m_seconds) = (state, 0);
        m_figure.Order = OrderAbove;
    }
}
