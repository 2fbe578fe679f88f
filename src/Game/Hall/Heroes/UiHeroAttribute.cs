/*
 * Fills six labels with a hero's numbers, each taken as finished text from its own calculator. It
 * listens to no events itself, so UpdataHeroAttribute must be called again to show later changes.
 */
namespace Game;

/// <summary>The numbers that a hero will have in his next battle.</summary>
public sealed class UiHeroAttribute : UiBase
{
    /// <summary>One for each <see cref="HeroAttribute"/>.</summary>
    [Authored] private Label[] attributeList = [];

    [Authored] private SceneObject closebtn;
    [Authored] private SceneObject mask;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(closebtn, mask);
    }

    /// <summary>
    /// Only attack, health and critical damage depend on the id; speed, range and critical rate
    /// come from what is equipped and from talents.
    /// </summary>
    public void UpdataHeroAttribute(int heroId)
    {
        Show(HeroAttribute.ATK, HeroOutGameAttackCalculator.FormatAttackText(heroId));
        Show(
            HeroAttribute.ATKSpeed,
            HeroOutGameAttackSpeedCalculator.FormatAttacksPerSecondText(HeroOutGameAttackSpeedCalculator.CalculateAttacksPerSecond()));
        Show(HeroAttribute.ATKRange, HeroOutGameWeaponStats.FormatAttackRangeText());
        Show(HeroAttribute.Health, HeroOutGameHealthCalculator.FormatHealthText(heroId));
        Show(HeroAttribute.CHD, HeroOutGameCritDamageCalculator.FormatCritDamageText(heroId, 0));
        Show(HeroAttribute.CHR, HeroOutGameCritRateCalculator.FormatCritRateText(0));
    }

    /// <param name="value">A fraction.</param>
    public static string FormatPercent(float value, int decimalPlaces) => PercentText.Of(value * 100, decimalPlaces);

    /// <summary>
    /// The enum starts at 1 and the array at 0: ATK goes to label 0, CHR to label 5. The authored
    /// labels must keep the enum's order, and a missing one throws.
    /// </summary>
    private void Show(HeroAttribute attribute, string text) => attributeList[(int)attribute - 1].Text = text;
}
