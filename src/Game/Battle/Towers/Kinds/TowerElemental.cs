/*
 * Draws fire or ice when the tower is set up and again at each level-up, and makes looks, buffs
 * and bullet follow the draw. ChangeMood does the whole swap and keeps the result in m_curElement,
 * from which BulletId picks the shot.
 */
namespace Game;

/// <summary>Pours fire or ice. Each new level may change its mood.</summary>
public sealed class TowerElemental : ShootingTower
{
    private const int m_fireBulletID = 26;
    private const int m_iceBulletID = 27;

    private static readonly int[] s_fireBuffs = [10188, 10187];
    private static readonly int[] s_iceBuffs = [10189];

    [Authored] private TowerLooks m_fire;
    [Authored] private TowerLooks m_ice;

    private ElementalTowerElement m_curElement = ElementalTowerElement.Empty;
    private BuffBase[] m_moodBuffs = [];

    protected override int BulletId => m_curElement == ElementalTowerElement.Ice ? m_iceBulletID : m_fireBulletID;

    protected override void TowerInit() => ChangeMood();

    protected override void OnTowerUpLevel(int oldLv, int newLv, CsvTower newConfig) => ChangeMood();

    private void ChangeMood()
    {
        var element = Chance.Rules.Happens(0.5f) ? ElementalTowerElement.Ice : ElementalTowerElement.Fire;
        // On average half the level-ups end here, with the buffs left on instead of added twice.
        // The first call gets past, since Empty is neither of the two that can be drawn.
        if (element == m_curElement)
        {
            return;
        }
        m_curElement = element;
        var isIce = element == ElementalTowerElement.Ice;
        PutOn(isIce ? m_ice : m_fire);
        var controller = GetBuffController();
        // Has to come before m_moodBuffs is filled anew, or the old buffs could no longer be found
        // to take off.
        foreach (var buff in m_moodBuffs)
        {
            controller.RemoveBuff(buff, triggerStunImmunity: false);
        }
        m_moodBuffs = [.. (isIce ? s_iceBuffs : s_fireBuffs).Select(static id => BuffManager.CsvIdToBuff(id)).OfType<BuffBase>()];
        foreach (var buff in m_moodBuffs)
        {
            controller.AddBuff(buff);
        }
        controller.SwitchElement(element);
    }
}
