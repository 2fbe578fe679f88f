/*
 * Plays through the window that lets a player take one thing out of a box, and the question that
 * follows it. The constructor must load tables, texts, profile, socket and templates before it
 * opens the window, since showing it already reads them. Tests then tap through Choice and
 * Question, which look their window up anew at each use, and compare what is on screen with what
 * the scripted socket was asked to send. Answers from the server are given by hand, so a test
 * decides how long a request stays open.
 */
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class ChooseOneTests
{
    private const int Box = 1031;

    private readonly UiScene _scene = new();
    private readonly ScriptedSocket _socket;

    public ChooseOneTests()
    {
        // The box's Usable list names rows of CsvReward. Row 2 holds an ID without a count and is
        // not offered, so three rows give two cells: 1001 and 7001.
        TestTables.Load(
            ("CsvItem", $"ID,Name_L,Type,RarityType,Usable\nint,string,int,int,int[]\n{Box},Box,1,4,\"[1,2,3]\"\n1001,Ruby,1,5,\n7001,Knight,7,2,\n"),
            ("CsvReward", "ID,ItemList\nint,int[][]\n1,\"[[1001,10]]\"\n2,\"[[1001]]\"\n3,\"[[7001,1,3]]\"\n"));
        ItemCells.AddPictures(Box, 1001, 7001);
        Texts.Add<CsvLocalizedScript>(
            "4c7980e2-4900-4e22-bb05-5a3608c03408,,,Take {0} from the {1}?,", "6b0d0849-0a35-4bec-8806-f300a153f38a,,,not now,",
            "6901cf58-ffb3-4b4a-8164-1863f498a970,,,refused,");
        // The rows above fill just the English column, so the language has to be set before the
        // texts are prepared.
        Storage.Preferences.Set(LocalizedUtil.LocalizedPrefsKey, (int)LanguageType.EN_US);
        LocalizedUtil.Instance.PrepareTextOnly();
        UserManager.SetUserData(new CustomUser { item = [new Item { tid = Box, num = 1 }] });
        _socket = ScriptedSocket.Connect();
        _scene.AddTemplate(UiConfig.UiToast, UiScene.Toast);
        // The object listed under templateSelectedObjects, progress/value, is switched on in the
        // chosen cell; Offer reads it to place the brackets.
        _scene.AddTemplate(UiConfig.UiItemOptional, $"""
            <Object>
              <UiItemOptional mask="#mask" closeBtn="#close" ensureBtn="#ensure" content="#list" templateComItem="#cell" itemName="#name" itemDesc="#text" infoComItem="#info/cell">
                <templateSelectedObjects><Item>#cell/progress/value</Item></templateSelectedObjects>
              </UiItemOptional>
              <Object name="mask" rect="0 0 10 10"/><Object name="close" rect="0 0 10 10"/><Object name="ensure" rect="0 100 100 100"/>
              <Object name="name"><Label/></Object><Object name="text"><Label/></Object>
              <Object name="list" rect="0 300 700 100"><RowLayout/></Object>{ItemCells.Cell}
              <Object name="info">{ItemCells.Cell.Replace("#cell", "#info/cell")}</Object>
            </Object>
            """);
        _scene.AddTemplate(UiConfig.UiItemOptionalEnsure, $"""
            <Object>
              <UiItemOptionalEnsure mask="#mask" closeBtn="#close" cancelBtn="#cancel" ensureBtn="#ensure" itemName="#name" itemDesc="#text" comItem="#cell"/>
              <Object name="mask" rect="0 0 10 10"/><Object name="close" rect="0 0 10 10"/><Object name="cancel" rect="300 500 100 100"/>
              <Object name="ensure" rect="0 500 100 100"/><Object name="name"><Label/></Object><Object name="text"><Label/></Object>{ItemCells.Cell}
            </Object>
            """);
        _scene.Manager.Show<UiItemOptional>(UiConfig.UiItemOptional, choice => choice.SetData(Box));
        _scene.Run(0.2);
    }

    private SceneObject Choice => _scene.Manager.GetUi(UiConfig.UiItemOptional)!.Object;

    private SceneObject Question => _scene.Manager.GetUi(UiConfig.UiItemOptionalEnsure)!.Object;

    /// <summary>The names of what is on offer, the chosen one in brackets.</summary>
    private string Offer => string.Join(" ", Choice.Find("list")!.Children.Select(cell =>
        cell.Find("progress/value")!.ActiveSelf ? $"[{cell.Get<ComItem>()!.GetItemID()}]" : $"{cell.Get<ComItem>()!.GetItemID()}"));

    /// <summary>
    /// Needs the choice window open, and leaves the question open on top of it with nothing sent
    /// yet.
    /// </summary>
    private void ChooseKnight()
    {
        _scene.Tap(Choice.Find("list")!.Children[1]);
        _scene.Run(0.2);
        _scene.Tap(Choice.Find("ensure")!);
        _scene.Run(0.2);
    }

    [Fact]
    public void The_first_thing_is_chosen_and_a_tap_chooses_another()
    {
        Assert.Equal("[1001] 7001", Offer);
        _scene.Tap(Choice.Find("list")!.Children[1]);
        // No frame runs between tap and check: the choice must move within the tap itself.
        Assert.Equal("1001 [7001]", Offer);
        Assert.Equal("Knight", Choice.Find("name")!.Get<Label>()!.Text);
    }

    [Fact]
    public void Two_quick_taps_open_one_box()
    {
        ChooseKnight();
        Assert.Equal("Take Knight from the Box?", Question.Find("text")!.Get<Label>()!.Text);
        _scene.Tap(Question.Find("ensure")!);
        _scene.Run(0.2);
        _scene.Tap(Question.Find("ensure")!);
        // The second tap falls while the first request is unanswered, and must not send again. The
        // reward_id is 3, the knight's row in CsvReward, although its cell is the second on
        // screen.
        Assert.Equal((1039, """{"tid":1031,"reward_id":3}"""), Assert.Single(_socket.Sent.Select(sent => (sent.Head.func_id, sent.Body))));

        // Refused: the player may try again.
        _socket.Answer(1039, new S_To_C_1039 { ret = 0 });
        _scene.Run(0.2);
        Assert.True(_scene.Manager.IsUiValid(UiConfig.UiItemOptionalEnsure));
        _scene.Tap(Question.Find("ensure")!);
        Assert.Equal(2, _socket.Sent.Count);
        // A ret of 1 means the box was opened, and both windows must go; after the 0 above, the
        // question had to stay.
        _socket.Answer(1039, new S_To_C_1039 { ret = 1 });
        _scene.Run(0.1);
        Assert.False(_scene.Manager.IsUiValid(UiConfig.UiItemOptionalEnsure) || _scene.Manager.IsUiValid(UiConfig.UiItemOptional));
    }

    [Fact]
    public void A_box_that_is_gone_is_not_asked_for()
    {
        ChooseKnight();
        // The box vanishes after the question has opened, so ownership has to be checked again at
        // the final tap. The question then closes without a message, and the choice stays.
        UserManager.Current!.SetItemList([]);
        _scene.Tap(Question.Find("ensure")!);
        Assert.Empty(_socket.Sent);
        Assert.False(_scene.Manager.IsUiValid(UiConfig.UiItemOptionalEnsure));
        Assert.True(_scene.Manager.IsUiValid(UiConfig.UiItemOptional));
    }
}
