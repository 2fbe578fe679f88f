using Desktop;
using Desktop.Bots;
using Engine;
using Game;

namespace Bench;

/// <summary>
/// What the last minute of a long battle allocates, with all that happens in one: waves come, monsters fall and leave things behind, cards
/// arrive and are played, shots of all towers fly.
/// </summary>
internal sealed class LateBattleBench : IBattlePlayer
{
    private const int Stage = 20;
    private const int FramesInMinute = 3600;

    /// <summary>460 are usual. Nearly all of it comes with single events, such as a card or a new wave.</summary>
    private const int KilobytesInMinute = 700;

    private readonly ManualTime _time = new();
    private readonly Bot _bot = Bot.Named("fair", Stage);
    private readonly List<long> _frames = [];

    /// <summary>What the bot takes for its thoughts; a player's are free.</summary>
    private long _thoughts;

    public IEnumerable<Measurement> Measure()
    {
        FreshStart.Prepare();
        Places.OpenContent();
        Storage.Open(new MemoryFiles());
        _ = new World(_time);
        var view = new SceneObject("MainCamera").Add<SceneView>();
        new SceneObject("Canvas").Add<Canvas>();
        Log.Write = static (_, _, _) => { };
        BattleRun run = new(_time, StageAccount.New(), this);
        UserManager.SetUserData(StageAccount.At(Stage, Stage));
        run.Begin(Stage, seed: Stage);
        DrawList list = new();
        while (run.Outcome == null)
        {
            _thoughts = 0;
            var before = GC.GetAllocatedBytesForCurrentThread();
            run.Step();
            list.Clear();
            view.Draw(list);
            _frames.Add(GC.GetAllocatedBytesForCurrentThread() - before - _thoughts);
        }
        if (_frames.Count < 3 * FramesInMinute)
        {
            throw new InvalidOperationException("The battle was too short: the figures would prove nothing.");
        }
        var minute = _frames[^FramesInMinute..].Order().ToList();
        yield return new Measurement("a late battle, allocated in a usual frame", minute[minute.Count / 2], 0, "bytes");
        yield return new Measurement("  in its last minute", minute.Sum() / 1e3, KilobytesInMinute, "KB");
    }

    void IBattlePlayer.Play(Hand hand)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        _bot.Play(hand);
        _thoughts += GC.GetAllocatedBytesForCurrentThread() - before;
    }

    BuffBase IBattlePlayer.Choose(List<BuffBase> offer)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        var choice = _bot.Choose(offer);
        _thoughts += GC.GetAllocatedBytesForCurrentThread() - before;
        return choice;
    }

    bool IBattlePlayer.TakesBasket(List<BuffBase> rewards, BuffBase debuff) => _bot.TakesBasket(rewards, debuff);
}
