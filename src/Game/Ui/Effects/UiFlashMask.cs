/*
 * Fades an Image from clear up to a peak alpha and back to clear, once per call of Play. Bind
 * takes over an Image that exists and Create builds one that fills its parent; both reset its look
 * through ConfigureAsWhiteMask, and both log and return null when given null. Play runs the two
 * fades as one tween sequence kept in _seq, so that the next Play or a Stop can end it early.
 */
namespace Game;

/// <summary>A white picture over an element that flashes up once.</summary>
public sealed class UiFlashMask
{
    private readonly Image _image;
    private Sequence? _seq;
    private float _inDuration = 0.05f;
    private float _outDuration = 0.25f;
    private float _peakAlpha = 1;

    private UiFlashMask(Image image) => _image = image;

    public bool IsPlaying { get; private set; }

    /// <summary>
    /// Counts the stored durations alone, by default 0.05 + 0.25 = 0.3 seconds; durations handed to
    /// a single Play do not change it.
    /// </summary>
    public float DefaultTotalDuration => _inDuration + _outDuration;

    /// <summary>Makes a mask of an existing picture.</summary>
    public static UiFlashMask? Bind(Image? image)
    {
        if (image == null)
        {
            ZyLog.LogError(LogModule.Tmp, "[UiFlashMask] Bind 失败：image 为 null。");
            return null;
        }
        ConfigureAsWhiteMask(image);
        image.Object.SetActive(true);
        return new UiFlashMask(image);
    }

    /// <summary>Makes a mask over the whole of an object.</summary>
    public static UiFlashMask? Create(SceneObject? parent, string name)
    {
        if (parent == null)
        {
            ZyLog.LogError(LogModule.Tmp, "[UiFlashMask] Create 失败：parent 为 null。");
            return null;
        }
        SceneObject made = new(name, parent);
        made.Add<Box>().FillParent();
        var image = made.Add<Image>();
        ConfigureAsWhiteMask(image);
        return new UiFlashMask(image);
    }

    public static void ConfigureAsWhiteMask(Image image)
    {
        image.Material = null;
        image.Sprite = null;
        image.Colour = Colour.Clear;
        image.Hits = false;
    }

    public UiFlashMask SetDuration(float inDuration, float outDuration, float peakAlpha)
    {
        // The floor of 0.01 holds for each half, so the stored total is at least 0.02 seconds.
        _inDuration = Math.Max(inDuration, 0.01f);
        _outDuration = Math.Max(outDuration, 0.01f);
        _peakAlpha = Math.Clamp(peakAlpha, 0, 1);
        return this;
    }

    /// <summary>Flashes once; a flash that is still running ends first. Negative values mean those of <see cref="SetDuration"/>.</summary>
    public void Play(Action? onComplete = null, float inDuration = -1, float outDuration = -1, float peakAlpha = -1)
    {
        if (!_image.IsAlive())
        {
            // A caller that waits for the end still gets its callback when the picture is gone,
            // though nothing flashes.
            onComplete?.Invoke();
            return;
        }
        // This comes before IsPlaying is set, because completing the old sequence can run its
        // callback, which sets IsPlaying to false.
        _seq?.Kill(complete: true);
        IsPlaying = true;
        _image.Colour = _image.Colour.WithAlpha(0);
        // A duration of 0 falls back to the stored one as a negative does, but a peak of 0 is
        // taken as given.
        _seq = _image.World.Tweens.Sequence()
            .Append(_image.TweenAlpha(peakAlpha < 0 ? _peakAlpha : peakAlpha, inDuration <= 0 ? _inDuration : inDuration))
            .Append(_image.TweenAlpha(0, outDuration <= 0 ? _outDuration : outDuration));
        _seq.BoundTo(_image.Object).OnComplete(() =>
        {
            IsPlaying = false;
            onComplete?.Invoke();
        });
    }

    public void Stop()
    {
        _seq?.Kill(complete: true);
        IsPlaying = false;
        _image.Colour = _image.Colour.WithAlpha(0);
    }
}
