namespace Game;

/// <summary>
/// Tells of cards that come on top, by banners that slide in over the battle and out again. A new one pushes the others up. They would lie
/// over what the battle asks, so none is seen until that is answered; then they come, or go on.
/// </summary>
public sealed class UiExtraGains : UiBase
{
    private const string BetterToolsKey = "8dda38c5-4785-4947-a4fc-b2d5e9d204db";
    private const float ItemVerticalOffset = 120;

    [Authored] private ExtraGainsItem m_banner;

    private readonly List<ExtraGainsItem> m_items = [];
    private readonly Queue<Action> m_waiting = [];

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        EventManager.addEvent<ActiveItemID>(EventName.Game_Add_Active_Item_Complete, TellGain, m_eventList);
    }

    /// <summary>The pickaxes in the hand have become spades.</summary>
    public void TellBetterTools() => SetExtraGains(LocalizedUtil.Instance.StringHelper(BetterToolsKey), ActiveItemID.Shovel);

    public void SetExtraGains(string text, ActiveItemID activeItemID) =>
        Tell(text, banner => banner.ShowIcon(AssetBundleManager.Instance.GetActiveItemIcon((int)activeItemID)));

    public void SetExtraGains(string text, TowerType towerType) => Tell(text, banner => banner.ShowTower(towerType));

    protected override void Update()
    {
        var isAsked = GameManager.Instance.Questions.IsOpen;
        m_root!.SetActive(!isAsked);
        while (!isAsked && m_waiting.TryDequeue(out var play))
        {
            play();
        }
    }

    // Nothing to hear before the first banner.
    protected override void OnShow()
    {
    }

    protected override void OnHide()
    {
        m_items.ForEach(static banner => banner.Object.Destroy());
        m_items.Clear();
        m_waiting.Clear();
    }

    private void TellGain(ActiveItemID item)
    {
        if (IsValid() && CsvConfigManager.GetConfig<CsvActiveItem>((int)item)?.Name_L is { Length: > 0 } name)
        {
            SetExtraGains(LocalizedUtil.Instance.StringHelper(CommonTextKeys.CardWon, name), item);
        }
    }

    private void Tell(string text, Action<ExtraGainsItem> addPicture) => m_waiting.Enqueue(() =>
    {
        var banner = CreateItem(text);
        addPicture(banner);
        PlayItem(banner);
    });

    private ExtraGainsItem CreateItem(string text)
    {
        var banner = SceneCopy.Make(m_banner.Object, m_root!, active: true).Get<ExtraGainsItem>()!;
        banner.SetText(text);
        return banner;
    }

    private void PlayItem(ExtraGainsItem banner)
    {
        m_items.ForEach(static other => other.MoveUp(ItemVerticalOffset));
        AudioManager.Instance?.PlaySound("battle_extra_gains");
        m_items.Add(banner);
        banner.Play(() =>
        {
            m_items.Remove(banner);
            banner.Object.Destroy();
        });
    }
}
