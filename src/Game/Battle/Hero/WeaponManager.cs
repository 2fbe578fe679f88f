using System.Numerics;

namespace Game;

/// <summary>What the hero's weapon fires, and what else it does.</summary>
public static class WeaponManager
{
    private const float PillarDistance = 1.6f;
    private const float KnockbackChance = 100;
    private const int Editions = 100;
    private const float KnockbackDistance = 0.5f;

    private static readonly Dictionary<WeaponType, int> s_bullets = new()
    {
        [WeaponType.Sword] = 9,
        [WeaponType.Axe] = 10,
        [WeaponType.Staff] = 7,
        [WeaponType.Cannon] = 13,
        [WeaponType.Bow] = 35,
        [WeaponType.Spear] = 8,
        [WeaponType.Boomerang] = 14,
        [WeaponType.Pillar] = 11,
        [WeaponType.Claw] = 12,
    };

    public static WeaponType ToWeaponType(int weaponItemId) => (WeaponType)(CsvConfigManager.GetConfig<CsvItem>(weaponItemId)?.WeaponType ?? 0);

    /// <summary>The name of its look in a hero's hand. Fine and royal pieces look there like the plain one, whose number ends in 1.</summary>
    public static string LookOf(int weaponItemId) => $"{weaponItemId - weaponItemId % Editions + Math.Min(weaponItemId % Editions, 1)}";

    /// <summary>0 without a weapon.</summary>
    public static int GetWeaponBullet(int weaponItemId) => s_bullets.GetValueOrDefault(ToWeaponType(weaponItemId));

    public static BuffBase? GetWeaponBuff(int weaponItemId) => ToWeaponType(weaponItemId) is WeaponType.Axe or WeaponType.Spear
        ? new AttackKnockbackBuff("攻击击退", BuffTargetType.Role, [KnockbackChance, KnockbackDistance])
        : null;

    /// <summary>One shot at the first of these monsters, or at several when he can.</summary>
    public static void OpenFire(List<MonsterBase> enemyList, UnitAttributes unit, Vector2 startPosition, int weaponItemId)
    {
        var bullet = GetWeaponBullet(weaponItemId);
        if (bullet == 0)
        {
            return;
        }
        var type = ToWeaponType(weaponItemId);
        AudioManager.Instance?.PlaySound(AudioClipName.GetWeaponSound((int)type));
        var count = unit.ProjectileCount;
        if (type == WeaponType.Pillar)
        {
            var distance = (int)unit.ProjectileSize * PillarDistance;
            for (var i = 0; i < count; i++)
            {
                Vector2 aside = new(distance * (i - (count - 1) / 2f), 0);
                BulletManager.Instance.OpenFire(startPosition + aside, Vector2.Zero, bullet, unit);
            }
            return;
        }
        for (var i = 0; i < Math.Min(count, enemyList.Count); i++)
        {
            var target = enemyList[i].Object;
            BulletManager.Instance.OpenFire(startPosition, target.WorldPosition, bullet, unit, target);
        }
    }
}
