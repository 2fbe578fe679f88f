/*
 * Decides at every twelfth call of Steer where the hero shall go and writes it to the joystick,
 * which Steer leaves alone in between. A look first stores his place, the goal and the two
 * monsters that See picks; then Wish chooses a place from these fields and WayTo turns it into a
 * direction. So the fields must be filled before Wish or WayTo runs.
 */
using System.Numerics;
using Engine;
using Game;

namespace Desktop.Bots;

/// <summary>Leads the hero: he collects what lies about, stands where he reaches the foremost monster, and steps back when he is hurt.</summary>
internal sealed class HeroPilot(Random dice)
{
    private const int StepsBetweenLooks = 12;

    // Whoever bumps into something runs another way for a moment.
    private const int LooksAside = 3;

    /// <summary>A monster so near the Dewstone comes before all that lies about.</summary>
    private const float Alarm = 13;

    private const float SearchRadius = 40;
    private const float ReachPart = 0.8f;
    private const float TooNear = 2;
    private const float HurtPart = 0.1f;
    private const float Arrived = 0.5f;

    /// <summary>Nothing stands between the hero and what is so near.</summary>
    private const float Near = 1.2f;

    private readonly WalkMap _ways = new();
    private readonly List<Collider> _pickups = [];
    private Vector2 _hero;
    private Vector2 _goal;
    private MonsterBase? _foremost;
    private MonsterBase? _nearest;
    private Vector2 _before;
    private Vector2 _aside;
    private int _looksAside;
    private int _steps;

    public void Steer()
    {
        if (_steps++ % StepsBetweenLooks != 0)
        {
            return;
        }
        if (RoleManager.Instance.GetRoleObject() is not { } hero || RoleManager.Instance.m_unit is not { } unit)
        {
            InputManager.JoyStick = Vector2.Zero;
            return;
        }
        _hero = hero.WorldPosition;
        _goal = TileMapHelper.Instance.GetEndPointWorldCenter();
        (_foremost, _nearest) = (null, null);
        MonsterManager.Instance.ForEachAliveMonster(See);
        var wish = WayTo(Wish(unit));
        // Pushed since the last look, yet moved less than 0.1: something blocks him. A joystick at
        // rest does not count as stuck.
        var isStuck = InputManager.JoyStick != Vector2.Zero && Vector2.Distance(_before, _hero) < 0.1f;
        _before = _hero;
        // One bump lasts for this look and the next two (3, 2, 1), unless he is stuck again, which
        // draws a new direction and starts over at 3.
        _looksAside = isStuck ? LooksAside : Math.Max(0, _looksAside - 1);
        if (isStuck)
        {
            var (sin, cos) = MathF.SinCos(dice.NextSingle() * MathF.Tau);
            _aside = new Vector2(cos, sin);
        }
        InputManager.JoyStick = _looksAside > 0 ? _aside : wish.Length() < Arrived ? Vector2.Zero : wish;
    }

    // Around all that stands between.
    private Vector2 WayTo(Vector2 place)
    {
        if (Vector2.Distance(place, _hero) < Near)
        {
            return place - _hero;
        }
        var map = TileMapHelper.Instance;
        // Measured from the place, not from the hero, so that Next leads from his cell towards it.
        // Where there is no way he heads straight for it.
        _ways.Measure(map.WorldPositionToGridIndex(place));
        var cell = map.WorldPositionToGridIndex(_hero);
        return (_ways.LengthFrom(cell) == null ? place : _ways.Next(cell)) - _hero;
    }

    private Vector2 Wish(UnitAttributes unit)
    {
        // The first match wins, so flight comes before all else. It mirrors the danger: hero at
        // (5, 5) and monster at (4, 5) give (6, 5).
        if (unit.HealthRatio < HurtPart && _nearest is { } danger && Vector2.Distance(PlaceOf(danger), _hero) < TooNear)
        {
            return _hero + (_hero - PlaceOf(danger));
        }
        if (_foremost is { } first && Vector2.Distance(PlaceOf(first), _goal) < Alarm)
        {
            return PlaceBefore(first, unit);
        }
        _pickups.Clear();
        World.Current.Colliders.Find(Shape.Circle(_hero, SearchRadius), GameData.PickupMask, _pickups);
        return _pickups.MinBy(pickup => Vector2.Distance(pickup.Object.WorldPosition, _hero)) is { } found ? found.Object.WorldPosition
            : _foremost is { } target ? PlaceBefore(target, unit)
            : BattleBoard.HeroStart;
    }

    private Vector2 PlaceBefore(MonsterBase target, UnitAttributes unit)
    {
        // Within reach he stays, as his own place makes a wish of length zero. Otherwise he stops
        // on the line between them: with a range of 5, a monster at (0, 0) and himself at (10, 0),
        // he goes to (4, 0).
        var away = _hero - PlaceOf(target);
        var reach = unit.AttackRange * ReachPart;
        return away.Length() <= reach ? _hero : PlaceOf(target) + away.Direction() * reach;
    }

    private void See(MonsterBase monster)
    {
        if (_foremost == null || Vector2.Distance(PlaceOf(monster), _goal) < Vector2.Distance(PlaceOf(_foremost), _goal))
        {
            _foremost = monster;
        }
        if (_nearest == null || Vector2.Distance(PlaceOf(monster), _hero) < Vector2.Distance(PlaceOf(_nearest), _hero))
        {
            _nearest = monster;
        }
    }

    private static Vector2 PlaceOf(MonsterBase monster) => monster.Object.WorldPosition;
}
