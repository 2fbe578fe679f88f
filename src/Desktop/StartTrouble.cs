using Engine;
using Game;
using Server;

namespace Desktop;

/// <summary>Takes the place of a game that cannot start: tells the player why, and what he can do about it.</summary>
public sealed class StartTrouble
{
    private const string LineKey = "8e1d2f60-57ab-4c39-a0d4-96b3c7f2e815";

    private readonly DiskException _trouble;

    /// <summary>Language and edition are those of the game that has failed.</summary>
    public StartTrouble(DiskException trouble, TimeProvider? time = null)
    {
        _trouble = trouble;
        FreshStart.Prepare();
        Places.OpenContent();
        World = new World(time ?? new SteadyClock());
        MainScene.Fill(World);
        CsvConfigManager.Instance.LoadLocalizedTable(null, Tell, null);
    }

    public World World { get; }

    /// <summary>True for another try, false to leave; nothing before the player has answered.</summary>
    public bool? Answer { get; private set; }

    private void Tell()
    {
        LocalizedUtil.Instance.PrepareTextOnly();
        var panel = AssetPacks.Current.Find<Template>("StartTrouble")!.Make(World.Find("Canvas"), active: true);
        panel.Find($"root/causes/{_trouble.Trouble}")!.SetActive(true);
        panel.Find("root/place")!.Get<Label>()!.Text = _trouble.Place;
        panel.Find("root/line")!.SetActive(_trouble.Line > 0);
        panel.Find("root/line")!.Get<Label>()!.Text = LocalizedUtil.Instance.StringHelper(LineKey, _trouble.Line.ToString());
        panel.Find("root/again")!.GetOrAdd<Button>().Clicked += () => Answer = true;
        panel.Find("root/quit")!.GetOrAdd<Button>().Clicked += () => Answer = false;
        panel.Find("root/quit")!.GetOrAdd<EscapeKey>();
    }
}
