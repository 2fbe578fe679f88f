namespace Game;

/// <summary>A skill that a hero learns at a higher level.</summary>
public sealed class UiHeroSkillInfo : Component
{
    [Authored] private Label descText;
    [Authored] private SceneObject lockobj;
    [Authored] private Label levelText;

    public void Init(int skillId, int level, bool islock)
    {
        lockobj.SetActive(islock);
        levelText.Text = level.ToString();
        descText.Text = HeroManager.Instance.GetSkillDesc(skillId);
    }
}
