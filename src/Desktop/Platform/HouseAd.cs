using Engine;
using Game;

namespace Desktop;

/// <summary>
/// Our advertisement on the screen: counts down, then the reward is earned. It can be closed at any time. As on a phone, the game waits
/// behind it.
/// </summary>
internal sealed class HouseAd : Component
{
    private const int Seconds = 5;

    [Runtime] public Action<string> Report = static _ => { };

    protected override void Created()
    {
        GlobalData.Instance.Pause(this);
        Object.Find("root/close")!.GetOrAdd<Button>().Clicked += Close;
        Object.Find("root/close")!.GetOrAdd<EscapeKey>();
        StartRoutine(Play());
    }

    protected override void OnDestroyed() => GlobalData.Instance.Resume(this);

    private IEnumerator<Wait> Play()
    {
        var left = Object.Find("root/left")!;
        for (var seconds = Seconds; seconds > 0; seconds--)
        {
            left.GetBelow<Label>()!.Text = seconds.ToString();
            yield return Wait.RealSeconds(1);
        }
        left.SetActive(false);
        Object.Find("root/done")!.SetActive(true);
        Report("status=rewarded");
    }

    private void Close()
    {
        Report("status=closed");
        Object.Destroy();
    }
}
