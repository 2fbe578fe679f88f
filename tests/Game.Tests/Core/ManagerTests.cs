/*
 * Tests Manager through a small subclass, Lamps, and the shared runner of coroutines. Instance
 * makes the one manager on an object of its own when none is alive, while Peek only looks. Init
 * and Destroy bracket a battle: the subscription made in Init goes into m_eventList, and after
 * Destroy it is gone.
 */
namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class ManagerTests
{
    private sealed class Lamps : Manager<Lamps>
    {
        public int Lit;

        public override void Init()
        {
            base.Init();
            EventManager.addEvent(EventName.Game_Start, () => Lit++, m_eventList);
        }
    }

    public ManagerTests() => StaticServices.Reset();

    [Fact]
    public void There_is_one_on_an_object_of_its_own()
    {
        Assert.Null(Lamps.Peek);
        var first = Lamps.Instance;
        Assert.Same(first, Lamps.Instance);
        Assert.Equal("_Lamps", Assert.Single(World.Current.Roots).Name);

        SceneObject second = new("second");
        second.Add<Lamps>();
        // Adding a second Lamps destroys the object it was added to and leaves the first in place.
        Assert.False(second.IsAlive());
        Assert.Same(first, Lamps.Peek);

        first.Object.Destroy();
        Assert.Null(Lamps.Peek);
        Assert.NotSame(first, Lamps.Instance);
    }

    [Fact]
    public void Battles_start_and_end_it_again_and_again()
    {
        for (var battle = 1; battle <= 2; battle++)
        {
            Lamps.Instance.Init();
            EventManager.sendEvent(EventName.Game_Start);
            Lamps.Instance.Destroy();
            EventManager.sendEvent(EventName.Game_Start);
            // Lit grows by one a round because the same instance lives on; a subscription that
            // outlived Destroy would add one more.
            Assert.Equal(battle, Lamps.Instance.Lit);
        }
    }

    [Fact]
    public void A_global_routine_outlives_its_starter_and_logs_its_fault_once()
    {
        List<string> log = [];
        Log.Write = (_, text, _) => log.Add(text);
        var steps = 0;
        var routine = GlobalCoroutineManager.Instance.StartGlobalCoroutine(Fail());
        GlobalCoroutineManager.Instance.StopGlobalCoroutine(null);
        for (var frame = 0; frame < 5; frame++)
        {
            World.Current.Step();
        }
        // One step runs up to the yield and one up to the throw; the remaining frames neither run
        // the routine again nor log again.
        Assert.Equal(2, steps);
        Assert.False(routine.IsRunning);
        var line = Assert.Single(log);
        Assert.StartsWith("[Sys] 协程异常: ", line);
        Assert.Contains("no oil", line);

        IEnumerator<Wait> Fail()
        {
            steps++;
            yield return Wait.Frame;
            steps++;
            throw new InvalidOperationException("no oil");
        }
    }
}
