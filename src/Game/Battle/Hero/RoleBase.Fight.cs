/*
 * Starts a volley when the attack interval has passed and a monster is in range, and fires its
 * shots. Fight moves the recoil and the running volleys on, then lets TryAttack begin a new one.
 * HeroVolleys keeps the targets and the time between shots, and calls back Shoot for each shot.
 */
namespace Game;

// He shoots by himself at what is near, in short volleys.
public partial class RoleBase
{
    [Authored] private SceneObject m_weaponFirePos;

    private readonly BodyThrust m_recoil = new(distance: 0.12f, outDuration: 0.05f, backDuration: 0.12f);
    private readonly HeroVolleys m_volleys = new();
    private readonly List<Collider> m_near = [];
    private int m_weaponID;
    private float m_lastAttackTime;

    // Kept, since naming the method makes a new object each time.
    private Func<List<MonsterBase>, bool>? m_shoot;

    public void SetWeapon(int weaponItemId)
    {
        m_weaponID = weaponItemId;
        if (m_body.FindBelow(WeaponManager.LookOf(weaponItemId)) is { } held)
        {
            held.SetActive(true);
            held.Parent!.Get<SpriteRenderer>()!.SwitchedOn = false;
        }
    }

    private void Fight(float step)
    {
        m_recoil.Update(step);
        m_volleys.Update(step, m_shoot ??= Shoot);
        m_lastAttackTime += step;
        if (m_lastAttackTime > m_unit.AttackInterval && CanAttack)
        {
            TryAttack();
        }
    }

    private void TryAttack()
    {
        var count = m_unit.AttackRepeatCount;
        var range = m_unit.AttackRange;
        var place = Object.WorldPosition;
        m_near.Clear();
        World.Colliders.Find(Shape.Circle(place, range), GameData.EnemyGroundAndAirMask, m_near);
        if (count <= 0 || m_volleys.Begin(m_near, place, range, count) == 0)
        {
            return;
        }
        // Reset only when a volley began; without a target he tries again in the next frame.
        m_lastAttackTime = 0;
        m_unit.OnAttack(m_unit);
        // A step of 0 fires the new volley's first shot at once, as its wait is 0, and brings the
        // others no further. Fight has set m_shoot before.
        m_volleys.Update(0, m_shoot!);
    }

    private bool Shoot(List<MonsterBase> targets)
    {
        // A ghost is well, but has no weapon.
        if (m_unit.IsDead() || !CanAttack)
        {
            return false;
        }
        m_animator?.Play("attack");
        // HeroVolleys drops the dead and does not call with an empty list, so targets[0] exists.
        m_recoil.Start(m_body, Object.WorldPosition - targets[0].Object.WorldPosition);
        WeaponManager.OpenFire(targets, m_unit, m_weaponFirePos.WorldPosition, m_weaponID);
        return true;
    }
}
