namespace Game;

/// <summary>The numbers that a hero will have in his next battle.</summary>
public sealed class UiHeroAttribute : UiBase
{
    /// <summary>Attack, attacks in a second, range, health, critical damage and critical chance.</summary>
    [Authored] private Label[] attributeList = [];

    [Authored] private SceneObject closebtn;
    [Authored] private SceneObject mask;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(closebtn, mask);
    }

    public void UpdataHeroAttribute(int heroId)
    {
        string[] values =
        [
            HeroOutGameAttackCalculator.FormatAttackText(heroId),
            HeroOutGameAttackSpeedCalculator.FormatAttacksPerSecondText(HeroOutGameAttackSpeedCalculator.CalculateAttacksPerSecond()),
            HeroOutGameWeaponStats.FormatAttackRangeText(),
            HeroOutGameHealthCalculator.FormatHealthText(heroId),
            HeroOutGameCritDamageCalculator.FormatCritDamageText(heroId, 0),
            HeroOutGameCritRateCalculator.FormatCritRateText(0),
        ];
        for (var i = 0; i < attributeList.Length; i++)
        {
            attributeList[i].Text = values[i];
        }
    }
}
