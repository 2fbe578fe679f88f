/*
 * Keeps one effect object that Reload creates and hides, Play switches on, and the end of its own
 * animation switches off.
 */
namespace Game;

public enum FullSceenEffectType
{
    Normal = 0,
}

/// <summary>Light over the whole board.</summary>
public sealed class FullSceenEffectManager : Manager<FullSceenEffectManager>
{
    private SceneObject? m_fullSceenEffect;

    public override void Reload(Action<float, float>? progress = null, Action? onCompleted = null)
    {
        // Made once and kept over later reloads; where making it gave null, the next reload tries
        // again. Until then Play does nothing.
        m_fullSceenEffect ??= Make();
        m_fullSceenEffect?.SetActive(false);
        base.Reload(progress, onCompleted);
    }

    /// <summary>While it shines, another one changes nothing.</summary>
    public void Play(FullSceenEffectType type) => m_fullSceenEffect?.SetActive(type == FullSceenEffectType.Normal);

    private SceneObject? Make()
    {
        var effect = AssetBundleManager.Instance.LoadLocalAsset<Template>(AssetBundleName.Common, "FullScreenEffect")?.Make(Object, active: true);
        if (effect?.Get<AnimatorEventComponent>() is { } events)
        {
            events.onAnimationEnd = () => effect.SetActive(false);
        }
        return effect;
    }
}
