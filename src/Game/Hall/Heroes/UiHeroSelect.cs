using MessageStruct;

namespace Game;

/// <summary>All heroes, also those whom the player has still to win.</summary>
public sealed class UiHeroSelect : UiBase
{
    /// <summary>The first hero whom new players win besides their own.</summary>
    private const int GuideHeroId = 7002;

    [Authored] private SceneObject m_card;
    [Authored] private SceneObject svTrans;
    [Authored] private SceneObject closeBtn;
    [Authored] private SceneObject mask;

    private readonly Dictionary<int, ComHeroItem> heroDic = [];

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        foreach (var row in CsvConfigManager.GetConfig<CsvHero>().OrderBy(static row => row.Sort))
        {
            var card = SceneCopy.Make(m_card, svTrans, active: true).Get<ComHeroItem>()!;
            card.Object.Name = row.ID.ToString();
            card.Init(row);
            heroDic.TryAdd(row.ID, card);
        }
        EventManager.addEvent(EventName.UI_HeroInfoChanged, UpdateHeroInfo, m_eventList);
        EventManager.addEvent<CustomUser>(EventName.User_Update_Data, _ => UpdateHeroInfo(), m_eventList);
        CloseBy(closeBtn, mask);
    }

    public void UpdateHeroInfo()
    {
        foreach (var (id, card) in heroDic)
        {
            card.UpdateInfo(HeroManager.Instance.GetHeroInfo(id) with { id = id });
        }
    }

    /// <summary>Null unless the hero is there and does not fight yet. The guide looks for it by this name.</summary>
    public SceneObject? GetGuideUnlockedHeroTarget() =>
        HeroManager.Instance.GetHeroInfo(GuideHeroId) is { level: > 0, in_use: 0 } ? heroDic.GetValueOrDefault(GuideHeroId)?.Object : null;

    protected override void OnShow()
    {
        base.OnShow();
        UiSequentialPopupAnimator.Play(heroDic.Values.Select(static card => card.Object), interval: 0.03f);
    }
}
