/*
 * Drives one running game from screen to screen and saves a frame of each. Choose filters and
 * sorts the wanted names, and TakePicture expects them in that order, because the game passes its
 * splash and loading screens once and logging out is not undone. TakePicture brings the game to
 * the state a name asks for, mostly through Show, which enters the hall, clears what stood before,
 * opens the screen and lets Finish fill it. Two flags remember how far the game has come, so that
 * entering the hall and logging out happen at most once. Time moves only as the game is told to
 * pass or wait.
 */
using Engine;
using Game;
using MessageStruct;
using Tables;
using Window;

namespace Desktop.Look;

/// <summary>Shows screens where the player meets them: in the running game, each over the hall of a player who has a bit of everything.</summary>
internal sealed class ScreenTour : IDisposable
{
    /// <summary>
    /// Higher than the order of any other name, so that the login screens are sorted to the end.
    /// Show compares with it to know when it has to log out.
    /// </summary>
    private const int LoginOrder = 3;

    /// <summary>Before the row of a step of the guide, which is shown over its screen.</summary>
    private const string GuidePrefix = "guide-";

    /// <summary>The battle while a card is held over the field.</summary>
    private const string Drag = "UiGameMain-drag";

    /// <summary>The battle while boosts are offered.</summary>
    private const string Offer = "UiGameMain-offer";

    private const int ChoiceBox = 1031;
    private const int Sword = 2103;

    private static readonly List<Item> Rewards =
    [
        new() { tid = 1002, num = 500 }, new() { tid = 6010, num = 10 }, new() { tid = 4102, num = 9, rarity = 6 }, new() { tid = 7005, num = 10 },
        new() { tid = 6110, num = 2 }, new() { tid = 1001, num = 20 }, new() { tid = 12003, num = 3, rarity = 3 }, new() { tid = 1006, num = 10 },
        new() { tid = 1010, num = 36_500 },
    ];

    /// <summary>Screens that say nothing until their caller tells them what.</summary>
    private static readonly Dictionary<string, Action<UiBase>> Callers = new()
    {
        ["UiAddictionTips"] = static screen => ((UiAddictionTips)screen).ShowContent(Text(CommonTextKeys.GuestTimeOver)),
        ["UiTips"] = static screen => ((UiTips)screen).SetContent(Text(CommonTextKeys.ConnectionLost), static () => { }, static () => { }),
        ["UiRankReward"] = static screen => ((UiRankReward)screen).SetRankType(RankType.Level),
        ["UiEmailInfo"] = static screen => ((UiEmailInfo)screen).ShowEmailInfo(UserManager.Current!.Email!.LastOrDefault()),
        ["UiStageDrop"] = static screen => ((UiStageDrop)screen).SetData(5),
        ["UiToast"] = static screen => ((UiToast)screen).SetContent(Text(CommonTextKeys.GeneralError), delay: 3),
        ["ComLoading"] = static screen => ((ComLoading)screen).ShowInfo(Text(CommonTextKeys.PaymentPending), 1, 30),
        ["UiGetReward"] = static screen => ((UiGetReward)screen).ShowItem(Rewards),
        ["UiGetShopReward"] = static screen => ((UiGetShopReward)screen).ShowItems([.. Rewards], [.. Rewards]),
        ["UiShopProbabilityInfo"] = static screen => ((UiShopProbabilityInfo)screen).DisplayPoolInfo(1002, 9),
        ["UiShopPackSelect"] = static screen => ((UiShopPackSelect)screen).SetData(CsvConfigManager.GetConfig<CsvShopPack>()[0], static (_, _) => { }),
        ["UiGrowthPackPop"] = static screen => ((UiGrowthPackPop)screen).SetPack(new MsgGrowthPack { pack_id = 1, shop_id = 10002, item_id = 6110 }),
        ["UiInventoryTips"] = static screen =>
        {
            ((UiInventoryTips)screen).ShowInventoryTips(Sword);
            ((UiInventoryTips)screen).SetConfirmText(Text(CommonTextKeys.Equip));
            ((UiInventoryTips)screen).SetButtonClick(static () => { }, static () => { });
        },
        ["UiInventoryStatueTips"] = static screen => ((UiInventoryStatueTips)screen).ShowStatueTips(InventoryManager.Instance.GetEquipmentStatue()),
        ["UiInventoryReforge"] = static screen => ((UiInventoryReforge)screen).SetData(Sword),
        ["UiInventorySuperiorReforge"] = static screen => ((UiInventorySuperiorReforge)screen).SetData(Sword),
        ["UiEquipmentContrast"] = static screen => ((UiEquipmentContrast)screen).SetContrastInfo(InventoryManager.Instance.GetCaptureEquipents()),
        ["UiAbilityContent"] = static screen => ((UiAbilityContent)screen).ShowAbilityInfo(102, AbilityState.LOCK),
        ["UiHeroShow"] = static screen => ((UiHeroShow)screen).ShowHeroInfo(7005),
        ["UiShopTips"] = static _ => ShopManager.Instance.Buy(ProductType.Power, 9004, null, 0),
        ["UiShopPay"] = static _ => UiShopPay.Open(UiSeasonPass.AdvancedPassShopId, UiSeasonPass.ShopSource),
        ["UiHeroAttribute"] = static screen => ((UiHeroAttribute)screen).UpdataHeroAttribute(HeroManager.Instance.GetEquipHeroID()),
        ["UiTowerTips"] = static screen => ((UiTowerTips)screen).showTowerTips(6110),
        ["UiItemInfo"] = static screen => ((UiItemInfo)screen).ShowItem(1010, 12),
        ["UiItemInfo2"] = static screen => ((UiItemInfo2)screen).ShowItem(ChoiceBox),
        ["UiItemOptional"] = static screen => ((UiItemOptional)screen).SetData(ChoiceBox),
        ["UiItemOptionalEnsure"] = static screen => ((UiItemOptionalEnsure)screen).SetData(ChoiceBox, 0, 6110, 0),
        ["UiReward"] = static screen => ((UiReward)screen).SetData([.. Rewards.Select(static item => new Reward { tid = item.tid, num = item.num })]),
        ["UiFeatureUnlock"] = static screen => ((UiFeatureUnlock)screen).Play("ability"),
        ["UiWaitFor"] = static screen => ((UiWaitFor)screen).SetContent(UiWaitFor.WaitForType.Loading),
    };

    private readonly GameWindow _window;
    /// <summary>
    /// True when the game starts without saved data. Only then does EnterHall hand out everything;
    /// an existing player is shown with what he has.
    /// </summary>
    private readonly bool _isNewPlayer;
    private readonly GameRun _game;
    /// <summary>
    /// Set once and never cleared. From then on Show opens screens without a hall page behind them.
    /// </summary>
    private bool _isLoggedOut;
    /// <summary>
    /// Set after the first wait for the hall, and not cleared by logging out, so EnterHall does
    /// nothing from then on.
    /// </summary>
    private bool _isInHall;

    public ScreenTour(GameWindow window, (int Width, int Height) size, string? dataFolder, LanguageType? language)
    {
        _window = window;
        // Has to be asked before the game is created on the same folder, since the game may write
        // there. A missing folder and an empty one both count as new.
        _isNewPlayer = dataFolder is null || !Directory.Exists(dataFolder) || !Directory.EnumerateFileSystemEntries(dataFolder).Any();
        _game = new GameRun(dataFolder, preferences =>
        {
            // Stored as already agreed, so that the privacy question does not stand in the way of
            // the first screens.
            preferences.Set(UIPrivacyAgreement.AgreedKey, 1);
            // Without a chosen language the stored preference stays as it is.
            if (language is { } chosen)
            {
                preferences.Set(LocalizedUtil.LocalizedPrefsKey, (int)chosen);
            }
        });
        window.ReadEvents(_game.World);
        _game.World.Screen.Resize(size.Width, size.Height);
    }

    public GameRun Game => _game;

    /// <summary>Those of the names that are screens, in the order in which a game can show them.</summary>
    public static IEnumerable<string> Choose(IEnumerable<string> names) =>
        names.Where(static name => StartOrder(name) < 2 || name is Drag or Offer || name.StartsWith(GuidePrefix) || name.StartsWith(BattleMoment.Prefix) || Describe(name) is not null).OrderBy(StartOrder).ThenBy(static name => name == Offer);

    /// <summary>
    /// Puts the game into the state that the name stands for, then draws a single frame into the
    /// file. The special names are matched first; whatever is left must be a screen that Describe
    /// knows, as Choose ensures, or taking the value throws.
    /// </summary>
    public void TakePicture(string name, string file)
    {
        switch (name)
        {
            case "Splash":
                _game.Pass(1.9);
                break;
            case "SampleScene":
                // Waits for the bar to pass 0.4, so that the picture shows loading under way and
                // not an empty bar. While the slider does not exist yet, the pattern fails and the
                // wait goes on.
                _game.WaitUntil(() => _game.World.Find("Canvas/SampleScene/Loading/bar")?.Get<Slider>() is { Value: > 0.4f }, "the loading screen");
                break;
            case Drag:
                Show(UiConfig.UiGameMain);
                BattleTour.HoldCard(_game);
                break;
            case Offer:
                Show(UiConfig.UiGameMain);
                // Switched off before the offer is asked for, because GetBuff comes right after it
                // and the boosts are to be seen.
                GlobalData.Instance.SkipBuff = false;
                GameManager.Instance.Offers.GetBuff();
                _game.Pass(2);
                break;
            case var _ when name.StartsWith(GuidePrefix):
                // "guide-12" gives step 12. Choose lets through whatever has the prefix, so a rest
                // that is not a number fails only here, with a FormatException.
                ShowGuideStep(int.Parse(name.AsSpan(GuidePrefix.Length)));
                break;
            case var _ when name.StartsWith(BattleMoment.Prefix):
                EnterHall();
                BattleMoment.Play(_game, name);
                break;
            default:
                Show(Describe(name)!.Value);
                break;
        }
        WaitForLine();
        // The order matters: the window is first told where to save, and the frame drawn next is
        // the one that lands in the file.
        _window.SaveNextFrame(file);
        _game.World.Frame(_window);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>On a busy machine the server may answer too late for a game whose time runs fast. That is no part of the picture.</summary>
    private void WaitForLine()
    {
        // Costs nothing when the connection stands. Otherwise it waits until the state changes and
        // gives the screen one more second to settle.
        if (SocketManager.Instance.State == NetState.Reconnecting)
        {
            _game.WaitUntil(static () => SocketManager.Instance.State != NetState.Reconnecting, "the server");
            _game.Pass(1);
        }
    }

    /// <summary>
    /// Can be called before every picture: only the first call waits for the hall and, for a new
    /// player, fills the account.
    /// </summary>
    private void EnterHall()
    {
        if (!_isInHall)
        {
            _game.WaitFor(UiConfig.UiHallMain);
            _isInHall = true;
            if (_isNewPlayer)
            {
                _game.GiveEverything();
            }
        }
    }

    /// <summary>
    /// Opens one screen over the background it belongs to. Battle screens go over a running battle
    /// and return early; others leave the battle first and get a hall page behind them, unless the
    /// player is logged out.
    /// </summary>
    public void Show(UiConfigStruct screen)
    {
        EnterHall();
        var screens = UiManager.Instance;
        // Logging out needs a game that has reached the hall, hence EnterHall before it. The
        // second login screen finds the flag set and skips this.
        if (StartOrder(screen.name) == LoginOrder && !_isLoggedOut)
        {
            _isLoggedOut = true;
            LoginManager.Instance.ReturnToInitialLogin();
            _game.WaitUntil(LoginUiHelper.IsLoginUiValid, "the login");
        }
        // Answered before other screens are hidden or shown, so that a purchase question from an
        // earlier picture is not left waiting.
        if (screens.GetUi(UiConfig.UiShopTips) is UiShopTips question && question.IsValid())
        {
            // It stands until somebody answers.
            question.OnClickCancel();
        }
        if (screen.bundleName == AssetBundleName.Battle)
        {
            BattleTour.Enter(_game);
            // The battle's own two screens stay, as the new one is to be seen over them.
            screens.HideAllExcept(UiConfig.UiGameMain, UiConfig.UiExtraGains);
            screens.Show<UiBase>(screen);
            Finish(screen);
            // What it shows may come one after another.
            _game.Pass(1);
            return;
        }
        BattleTour.Leave(_game);
        screens.HideAllExcept(UiConfig.UiWindowBottomBar);
        // After logging out there is no player for the hall to show, so a login screen stands
        // alone. Before that, the page must be valid first, so that the screen asked for opens on
        // top of it.
        if (!_isLoggedOut)
        {
            // What a talent does is never told without its tree.
            var page = screen.name == UiConfig.UiAbilityContent.name ? UiConfig.UiAbility : UiConfig.UiHallMain;
            screens.Show<UiBase>(page);
            _game.WaitUntil(() => screens.IsUiValid(page), page.name);
        }
        screens.Show<UiBase>(screen);
        Finish(screen);
    }

    /// <summary>
    /// Waits until the screen is valid, since only then can its caller fill it. Callers has
    /// precedence over BattleCallers, and a name in neither is left as it opened. Filling may send
    /// requests, so the answers are awaited next, and one more second lets movements come to an
    /// end.
    /// </summary>
    private void Finish(UiConfigStruct screen)
    {
        var screens = UiManager.Instance;
        _game.WaitUntil(() => screens.IsUiValid(screen), screen.name);
        (Callers.GetValueOrDefault(screen.name) ?? BattleCallers.All.GetValueOrDefault(screen.name))?.Invoke(screens.GetUi(screen)!);
        _game.WaitUntil(static () => !SocketManager.Instance.IsWaiting, "the server");
        _game.Pass(1);
    }

    private void ShowGuideStep(int id)
    {
        EnterHall();
        // An unknown step ends with a message that names it, instead of a null reference further
        // on.
        var step = CsvConfigManager.GetConfig<CsvGuideStep>(id) ?? throw new FormatException($"The guide has no step {id}.");
        // The page under the step is shown and filled first; the mask comes last and so has
        // something to point at.
        Show(Describe(step.PageTarget)!.Value);
        UiManager.Instance.Show<UiGuideMask>(UiConfig.UiGuideMask, mask => mask.ShowGuide(new GuideStepVisualData(step)));
        _game.Pass(1);
    }

    /// <summary>
    /// Gives the sort key for Choose: 0 and 1 for the two starting screens, 3 for the logins, 2 for
    /// the rest. The sort is stable, so names of equal order keep the sequence in which they were
    /// asked for, except that the boost offer comes after the others of order 2.
    /// </summary>
    private static int StartOrder(string name) => name switch
    {
        "Splash" => 0,
        "SampleScene" => 1,
        // Nobody is in the hall after them.
        "UiLogin" or "UiLoginPlatform" => LoginOrder,
        _ => 2,
    };

    /// <summary>
    /// Looks through the public fields of UiConfig by reflection and compares the name inside each
    /// value, not the name of the field. Fields of another type become null and never match;
    /// without a match the result is null, on which Choose relies.
    /// </summary>
    private static UiConfigStruct? Describe(string name) => typeof(UiConfig).GetFields()
        .Select(static field => field.GetValue(null) as UiConfigStruct?).FirstOrDefault(screen => screen?.name == name);

    private static string Text(string key) => LocalizedUtil.Instance.StringHelper(key);
}
