using System.Numerics;
using Engine;
using Game;

namespace Desktop.Bots;

/// <summary>Leads the hero: he collects what lies about, stands where he reaches the foremost monster, and steps back when he is hurt.</summary>
internal sealed class HeroPilot
{
    private const int StepsBetweenLooks = 12;
    private const float SearchRadius = 40;
    private const float ReachPart = 0.8f;
    private const float TooNear = 2;
    private const float HurtPart = 0.4f;
    private const float Arrived = 0.5f;

    private readonly List<Collider> _pickups = [];
    private readonly Action<MonsterBase> _see;
    private Vector2 _hero;
    private Vector2 _goal;
    private MonsterBase? _foremost;
    private MonsterBase? _nearest;
    private Vector2 _before;
    private int _detour;
    private int _steps;

    public HeroPilot() => _see = See;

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
        MonsterManager.Instance.ForEachAliveMonster(_see);
        var wish = Wish(unit) - _hero;
        var isStuck = InputManager.JoyStick != Vector2.Zero && Vector2.Distance(_before, _hero) < 0.1f;
        _before = _hero;
        // Round what stands in his way, always on the same side.
        _detour = isStuck ? 4 : Math.Max(0, _detour - 1);
        InputManager.JoyStick = wish.Length() < Arrived ? Vector2.Zero : _detour > 0 ? new Vector2(-wish.Y, wish.X) : wish;
    }

    private Vector2 Wish(UnitAttributes unit)
    {
        if (_nearest is { } danger && Vector2.Distance(PlaceOf(danger), _hero) < TooNear * (unit.HealthRatio < HurtPart ? 2 : 1))
        {
            return _hero + (_hero - PlaceOf(danger));
        }
        _pickups.Clear();
        World.Current.Colliders.Find(Shape.Circle(_hero, SearchRadius), GameData.PickupMask, _pickups);
        if (unit.HealthRatio >= HurtPart && _pickups.MinBy(pickup => Vector2.Distance(pickup.Object.WorldPosition, _hero)) is { } found)
        {
            return found.Object.WorldPosition;
        }
        if (_foremost is not { } target)
        {
            return BattleBoard.HeroStart;
        }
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
