/*
 * Shows one hero at a time and redraws him whenever his data changes. Init must run first, as it
 * fills the hero list and the skill rows that ShowHeroInfo relies on. ShowHeroInfo is the one way
 * to draw: opening, the arrows and the change events all lead there, and it remembers the id and
 * level last shown. The buttons change nothing here themselves; they ask HeroManager, and the
 * window catches up through UI_HeroInfoChanged.
 */
using System.Numerics;
using MessageStruct;

namespace Game;

/// <summary>One hero: how far he is, what he can do, and the buttons to raise him and to let him fight. The others are one tap away.</summary>
public sealed class UiHeroShow : UiBase
{
    private const int BaseSkillText = 1;
    private const string UseSound = "btn_hero_tower_confirm";

    private const float SlideWay = 90;
    private const float SlideSeconds = 0.15f;
    private const float FlashSeconds = 0.5f;

    [Authored] private Label heroName;
    [Authored] private Label heroRarity;
    [Authored] private Label heroLevel;
    [Authored] private Label heroExpText;
    [Authored] private Image heroRarityBg;
    [Authored] private Image heroExpProgressBar;
    [Authored] private Image portrait;

    /// <summary>Shines up when the hero has reached a level.</summary>
    [Authored] private Image m_flash;

    [Authored] private SceneObject leftHero;
    [Authored] private SceneObject rightHero;
    [Authored] private SceneObject levelUpBtn;
    [Authored] private Image levelUpCostIcon;
    [Authored] private Label levelCostNum;
    [Authored] private SceneObject useBtn;
    [Authored] private SceneObject closeBtn;
    [Authored] private SceneObject closeBtn2;
    [Authored] private SceneObject mask;
    [Authored] private SceneObject heroAttributeBtn;
    [Authored] private Label skillBaseText;
    [Authored] private Label skillHeroText;
    [Authored] private SceneObject m_skill;
    [Authored] private SceneObject skillSVTrans;
    [Authored] private UiRedPoint redpoint;

    private readonly List<UiHeroSkillInfo> skillList = [];
    private List<CsvHero> heroList = [];

    /// <summary>0 before the first.</summary>
    private int currentShowId;
    /// <summary>
    /// Compared with the new level at the next drawing, to notice a level gained in between.
    /// </summary>
    private int m_shownLevel;
    private Vector2 m_portraitPlace;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        for (var i = 0; i < HeroRaise.ExtraSkillCount; i++)
        {
            skillList.Add(SceneCopy.Make(m_skill, skillSVTrans, active: true).Get<UiHeroSkillInfo>()!);
        }
        // The arrows follow this list as the config returns it, not the Sort order that
        // UiHeroSelect uses for its cards.
        heroList = CsvConfigManager.GetConfig<CsvHero>();
        // The resting place is read once, before any slide can have moved the portrait.
        m_portraitPlace = portrait.Box!.Offset;
        CloseBy(closeBtn, mask);
        ButtonEvent.Get(closeBtn2).OnClick(() => Hide());
        var use = ButtonEvent.Get(useBtn);
        use.SetClickSound(UseSound);
        use.OnClick(() =>
        {
            // The window closes without waiting for the answer; HeroManager changes the fighter
            // when it arrives.
            HeroManager.Instance.UseHero(currentShowId);
            Hide();
        });
        ButtonEvent.Get(levelUpBtn).SetWaitMessage(EventName.Msg_HeroInfo).OnClick(() =>
        {
            // Asked before the call, so that it judges the same state as LevelUpHero does. True
            // exactly when a request goes out; otherwise the player gets a toast and no
            // Msg_HeroInfo will follow for the button to wait for.
            var isAsked = HeroManager.Instance.CanLevelUp(currentShowId);
            HeroManager.Instance.LevelUpHero(currentShowId);
            return isAsked;
        });
        ButtonEvent.Get(leftHero).OnClick(() => TurnTo(-1));
        ButtonEvent.Get(rightHero).OnClick(() => TurnTo(+1));
        ButtonEvent.Get(heroAttributeBtn).OnClick(ShowHeroAttribute);
        EventManager.addEvent(EventName.UI_HeroInfoChanged, RefreshCurrentHero, m_eventList);
        EventManager.addEvent(EventName.GrowthPack_Changed, RefreshCurrentHero, m_eventList);
    }

    public void ShowHeroInfo(int heroId)
    {
        // An id missing from the hero table leaves the window as it was.
        if (heroList.Find(hero => hero.ID == heroId) is not { } row)
        {
            return;
        }
        // A hero the player has nothing of comes back all zero, so the id is put in again; costs,
        // skills and pictures below are looked up by it.
        var hero = HeroManager.Instance.GetHeroInfo(heroId) with { id = heroId };
        // Must come before the two fields are overwritten. Going from level 3 to 4 on the same
        // hero celebrates; turning from a level 2 hero to a level 5 one does not.
        if (currentShowId == heroId && m_shownLevel < hero.level)
        {
            Celebrate();
        }
        (currentShowId, m_shownLevel) = (heroId, hero.level);
        ShowPortrait(row);
        ShowGrowth(hero);
        ShowSkills(hero);
        redpoint.SetParams(heroId);
        // With an id HeroManager.GetRedPointCount looks at this hero only; without one it adds up
        // all heroes.
        RedPointManager.Instance.CheckRedPoint(RedPointType.Hero_Select_CanLevelUp, heroId);
    }

    public void RefreshCurrentHero()
    {
        // The events can arrive before any hero has been shown, when there is nothing to redraw.
        if ((IsValid() || IsLostFocus()) && currentShowId != 0)
        {
            ShowHeroInfo(currentShowId);
        }
    }

    public void ShowHeroAttribute()
    {
        if (HeroManager.Instance.GetHeroInfo(currentShowId) is not { level: 0, exp: 0 })
        {
            UiManager.Instance.Show<UiHeroAttribute>(UiConfig.UiHeroAttribute, numbers => numbers.UpdataHeroAttribute(currentShowId));
        }
    }

    /// <summary>The place of the hero so many steps away; after the last comes the first.</summary>
    private int GetHeroIndex(int x) => (heroList.FindIndex(hero => hero.ID == currentShowId) + x + heroList.Count) % heroList.Count;

    private void TurnTo(int step)
    {
        // The index is worked out while currentShowId is still the old hero. From the first of 5,
        // a step of -1 gives (0 - 1 + 5) % 5 = 4, the last.
        ShowHeroInfo(heroList[GetHeroIndex(step)].ID);
        // Ends a slide still running from a quick tap before, which would otherwise pull at the
        // same offset as the new one.
        World.Tweens.Kill(portrait.Object);
        // Starts from the stored place, not the current one, so repeated taps cannot make the
        // portrait drift.
        portrait.Box!.Offset = m_portraitPlace + new Vector2(step * SlideWay, 0);
        portrait.Object.TweenOffset(m_portraitPlace, SlideSeconds).With(Ease.OutQuad);
    }

    private void Celebrate()
    {
        AudioManager.Instance?.PlaySound("equip");
        m_flash.Colour = Colour.White;
        m_flash.TweenAlpha(0, FlashSeconds).With(Ease.OutQuad);
        // Back to full size first, so that a punch cut short does not become the starting size of
        // the next.
        heroLevel.Object.Scale = Vector2.One;
        heroLevel.Object.PunchScale(new Vector2(0.5f), FlashSeconds, 4);
    }

    private void ShowPortrait(CsvHero row)
    {
        // The item's rarity goes first, but only for name, colours and background; costs and
        // bonuses use the rarity in the hero table.
        var rarity = CsvConfigManager.GetConfig<CsvItem>(row.ID)?.RarityType ?? row.Rarity;
        heroName.Text = row.Name_L;
        heroRarity.Text = LocalizedUtil.Instance.GetHeroRarityText(rarity);
        heroName.Colour = heroRarity.Colour = ColorTools.GetHeroShowRarityTitleColor(rarity);
        heroRarityBg.Sprite = AssetBundleManager.Instance.GetHeroRarityBg(rarity);
        portrait.Sprite = AssetBundleManager.Instance.GetRoleBodySprite(row.ID);
    }

    private void ShowGrowth(MsgHero hero)
    {
        // Pieces alone are enough: at level 0 with 5 pieces the numbers and the raise button show,
        // but the use button waits for level 1.
        var isKnown = hero is not { level: 0, exp: 0 };
        heroAttributeBtn.SetActive(isKnown);
        levelUpBtn.SetActive(isKnown && !HeroManager.Instance.IsMaxLevel(hero.id));
        useBtn.SetActive(hero is { level: > 0, in_use: 0 });
        levelUpCostIcon.Sprite = AssetBundleManager.Instance.GetItemSprite(hero.id);
        levelCostNum.Text = HeroPieces.CostOfNext(hero).ToString();
        heroLevel.Text = hero.level.ToString();
        HeroPieces.Show(hero, heroExpProgressBar, heroExpText);
    }

    private void ShowSkills(MsgHero hero)
    {
        var heroes = HeroManager.Instance;
        var growth = CsvConfigManager.GetConfig<CsvCommon>(BaseSkillText)?.Desc_L ?? "";
        // Rarity 3 at level 4 shows 30 for each level and +90% so far. At level 1 the coloured
        // part is empty.
        skillBaseText.Text = FastFormatter.FastFormat(growth, [heroes.GetBaseSkillValueLevelPer(hero.id)])
            + $" <color=#09EA05>{heroes.GetBaseSkillValueFinal(hero.id)}</color>";
        skillHeroText.Text = heroes.GetSkillDesc(HeroRaise.GetHeroSkillId(hero.id));
        for (var i = 0; i < skillList.Count; i++)
        {
            // The rows open at levels 3, 6, 9 and 12. For hero 7002 their skills are 70022 to
            // 70025, right after his own skill 70021.
            var level = HeroRaise.GetExtraSkillLevel(i);
            skillList[i].Init(HeroRaise.GetExtraSkillId(hero.id, i), level, hero.level < level);
        }
    }
}
