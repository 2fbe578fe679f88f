/*
 * Sets up the guide tests with a UI scene, small templates and tables written as text. The
 * constructor registers the templates, initialises the three managers and then subscribes to the
 * guide's events, which fill Steps. A test calls Load and LogIn, then Open and Close, which show
 * or hide a screen and run the scene briefly so that the managers can react before the next
 * assertion.
 */
using MessageStruct;

namespace Game.Tests;

/// <summary>A screen to be guided on, the guide's own screens, a player, and tables with a few groups.</summary>
internal sealed class GuideScene
{
    /// <summary>What the guide points at.</summary>
    public const string Page = """
        <Object><Object name="root" rect="0 0 600 1000">
          <Object name="a" rect="100 100 200 100"><Image hits="true"/></Object>
          <Object name="b" rect="100 600 200 100"><Image hits="true"/></Object>
          <Object name="off" active="false" rect="100 300 100 100"/>
        </Object></Object>
        """;

    /// <summary>
    /// The attributes of UiGuideMask refer to the nodes below by path, so a node renamed here has
    /// to be renamed there too. Both finger attributes share one node.
    /// </summary>
    private const string Mask = """
        <Object>
          <UiGuideMask maskRoot="#mask" maskGraphic="#mask/veil" focusFrame="#focus" fingerRoot="#finger" fingerRoom="#finger" tipText="#tip/text"/>
          <Object name="mask"><Object name="veil"><GuideMaskGraphic/></Object></Object>
          <Object name="focus" size="1"/><Object name="finger" size="1"/>
          <Object name="tip" size="100"><Object name="text"><Label/></Object></Object>
        </Object>
        """;

    public GuideScene()
    {
        Scene.AddTemplate(UiConfig.UiHallMain, Page);
        Scene.AddTemplate(UiConfig.UiGuideMask, Mask);
        // The reward and the menu need no content: the guides only wait for them to open or close.
        Scene.AddTemplate(UiConfig.UiGetReward);
        Scene.AddTemplate(UiConfig.UiMenu);
        GuideTaskManager.Instance.Init();
        GuideManager.Instance.Init();
        FeatureUnlockManager.Instance.Init();
        // The tests compare these strings literally: "first 0" for a step that began, "first over"
        // for a group that finished.
        EventManager.addEvent<string, int>(EventName.Guide_Step_Start, (guide, step) => Steps.Add($"{guide} {step}"));
        EventManager.addEvent<string>(EventName.Guide_Group_Finish, guide => Steps.Add($"{guide} over"));
    }

    public UiScene Scene { get; } = new();

    /// <summary>The steps that began and the groups that ended.</summary>
    public List<string> Steps { get; } = [];

    /// <summary>
    /// Finding the mask is not enough, because it has to be valid as well. The tests take null to
    /// mean that no mask is up.
    /// </summary>
    public UiGuideMask? ShownMask => Scene.Manager.GetUi(UiConfig.UiGuideMask) is UiGuideMask mask && mask.IsValid() ? mask : null;

    /// <summary>The guide's tables; without rows they are empty.</summary>
    public static void Load(string groups, string steps = "", string features = "") => TestTables.Load(
        (nameof(CsvGuideGroup), $"""
            ID,Key,TriggerType,TriggerValue,TriggerUiName,TriggerStage,PreGuideKeys,CompleteConditionType,CompleteConditionValue,SkipLevel
            int,string,int,string,string,int,string[],int,string,int
            {groups}
            """),
        (nameof(CsvGuideStep), $"""
            ID,GroupId,StepIndex,GuideMode,PageTarget,NodePath,MaskType,StartConditionType,StartConditionValue,NextConditionType,NextConditionValue,FailAction
            int,int,int,int,string,string,int,int,string,int,string,int
            {steps}
            """),
        (nameof(CsvFeatureUnlock), $"""
            ID,FeatureKey,UnlockConditionType,UnlockConditionValue,LockedState,GuideGroupId,UnlockPopup
            int,string,int,string,int,int,string
            {features}
            """));

    public static void LogIn(int stage = 1, int wave = 0, int id = 7)
    {
        // The id goes into both places, since stored progress is checked against the current
        // player. Calling this again replaces the user data, which also serves to move the player
        // to another stage.
        GlobalData.Instance.myUid = id;
        UserManager.SetUserData(new CustomUser { user_id = id, stage_info = new StageInfo { stage = stage, wave = wave } });
    }

    public void Open(UiConfigStruct screen)
    {
        Scene.Manager.Show<AnyScreen>(screen);
        // Half a second is enough for a guide triggered by this screen to put up its mask, which
        // tests read right after the call.
        Scene.Run(0.5);
    }

    public void Close(UiConfigStruct screen)
    {
        Scene.Manager.Hide(screen);
        Scene.Run(0.1);
    }

    /// <summary>
    /// One empty class serves for every screen, so the screens differ only by their config.
    /// </summary>
    private sealed class AnyScreen : UiBase;
}
