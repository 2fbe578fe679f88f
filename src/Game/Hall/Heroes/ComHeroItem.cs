/*
 * Draws one hero's card and opens the hero's screen on a tap. Init sets what belongs to the hero
 * itself, then hands over to UpdateInfo, which draws what changes with play: level, pieces, use
 * flag and red point. The id kept by Init serves the later taps and language changes.
 */
using MessageStruct;

namespace Game;

/// <summary>A hero's card in the list of all.</summary>
public sealed class ComHeroItem : Component, ILocalizedScript
{
    private const string LevelKey = "5953537f-984b-4618-afd7-35e29e537df0";

    [Authored] private SceneObject levelBox;
    [Authored] private Label levelText;
    [Authored] private Image progressBar;
    [Authored] private Label progressText;
    [Authored] private Image itembox;
    [Authored] private Image heroIcon;
    [Authored] private Label heroName;

    /// <summary>Lies over a hero who is still to be won.</summary>
    [Authored] private SceneObject unlockObj;

    [Authored] private SceneObject m_useFlag;
    [Authored] private UiRedPoint redpoint;

    /// <summary>Takes the taps.</summary>
    [Authored] private SceneObject root;

    private int id;

    public void Init(CsvHero csvhero)
    {
        id = csvhero.ID;
        // The item table decides the rarity; the hero's own row counts only when there is no item
        // row.
        var rarity = CsvConfigManager.GetConfig<CsvItem>(id)?.RarityType ?? csvhero.Rarity;
        itembox.Sprite = AssetBundleManager.Instance.GetHeroRarityBg(rarity);
        heroIcon.Sprite = AssetBundleManager.Instance.GetRoleBodySprite(id);
        heroName.Colour = ColorTools.GetHeroShowRarityTitleColor(rarity);
        heroName.Text = csvhero.Name_L;
        redpoint.SetParams(id);
        ButtonEvent.Get(root).OnClick(Open);
        // The id is written into the info so that HeroPieces gets this hero's id whatever the
        // looked-up info holds.
        UpdateInfo(HeroManager.Instance.GetHeroInfo(id) with { id = id });
    }

    public void UpdateInfo(MsgHero heroinfo)
    {
        levelText.Text = LocalizedUtil.Instance.StringHelper(LevelKey, heroinfo.level.ToString());
        HeroPieces.Show(heroinfo, progressBar, progressText);
        // Level 0 marks a hero not yet won: the level box gives way to the cover, so the text set
        // above is not seen.
        levelBox.SetActive(heroinfo.level != 0);
        unlockObj.SetActive(heroinfo.level == 0);
        m_useFlag.SetActive(heroinfo.in_use == 1);
        CheckRedPoint();
    }

    public void OnLanguageChanged(LanguageType type)
    {
        // Name and level text are set as finished strings, so both must be built again in the new
        // language. With no row for the id, the card is left alone.
        if (CsvConfigManager.GetConfig<CsvHero>(id) is { } row)
        {
            heroName.Text = row.Name_L;
            UpdateInfo(HeroManager.Instance.GetHeroInfo(id) with { id = id });
        }
    }

    private void CheckRedPoint() => RedPointManager.Instance.CheckRedPoint(RedPointType.Hero_Select_CanLevelUp, id);

    private void Open()
    {
        UiManager.Instance.Show<UiHeroShow>(UiConfig.UiHeroShow, hero => hero.ShowHeroInfo(id));
        HeroManager.Instance.CheckNewHeroRedpoint(id, reply =>
        {
            // The red point is checked again only once the server has accepted; after a refusal it
            // stays as it was.
            if (reply.ret == 1)
            {
                CheckRedPoint();
            }
        });
    }
}
