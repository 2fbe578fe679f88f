using Engine;

namespace Desktop;

/// <summary>Our advertisement on the screen: counts down, then the reward is earned. It can be closed at any time.</summary>
internal sealed class HouseAd : Component
{
    private const int Seconds = 5;

    [Runtime] public Action<string> Report = static _ => { };

    protected override void Started()
    {
        Object.Find("root/close")!.GetOrAdd<Button>().Clicked += Close;
        StartRoutine(Play());
    }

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
