/*
 * Follows pointers from press to release and plays a pooled effect where one is let go without
 * having moved too far. Created sets up an overlay that takes no hits and asks for the template of
 * the effect. The pool exists only once that template has loaded; until then taps pass without an
 * effect. LateUpdate hands the input events to Follow, which keeps one state for each pointer that
 * is down. A played item calls Recycle itself to get back into the pool.
 */
using System.Numerics;

namespace Game;

/// <summary>Shows a short effect above everything wherever the player taps, without ever taking the tap away from anything.</summary>
public sealed class BootstrapClickEffectLayer : Component
{
    private const string EffectRootName = "EffectRoot";

    public int sortingOrder = 10000;
    public int initialPoolSize = 8;

    /// <summary>Pixels that a pointer may move and still tap.</summary>
    public float clickMoveThreshold = 15;

    [Authored] private AssetBundleName m_clickEffectBundle = AssetBundleName.Init;
    [Authored] private string m_clickEffectName = "ClickEffect";

    // The pointers that are down, by their numbers.
    private readonly Dictionary<int, PointerClickState> m_states = [];
    private SceneObject m_effectRoot;
    private ObjectPool<BootstrapClickEffectItem>? m_pool;

    private readonly record struct PointerClickState(Vector2 StartPosition, bool IsDragging);

    /// <summary>
    /// The item is fetched hidden because its own Play activates it, and that is what starts its
    /// clips.
    /// </summary>
    public void PlayAtScreenPoint(Vector2 screenPoint)
        => m_pool?.GetObject(isVisible: false).Play(PositionTools.ScreenPointToUILocalPoint(m_effectRoot.Box!, screenPoint));

    public void Recycle(BootstrapClickEffectItem item)
    {
        // The end of a clip and the item's timer both lead here. Only the first call after a Play
        // gets through, or the same item would be returned to the pool twice.
        if (item.TryMarkRecycled())
        {
            m_pool?.ReturnObject(item);
        }
    }

    protected override void Created()
    {
        Object.GetOrAdd<CanvasLayer>().Order = sortingOrder;
        var group = Object.GetOrAdd<CanvasGroup>();
        group.BlocksHits = false;
        group.Interactable = false;
        m_effectRoot = Object.Find(EffectRootName) ?? new SceneObject(EffectRootName, Object);
        m_effectRoot.GetOrAdd<Box>().FillParent();
        if (string.IsNullOrEmpty(m_clickEffectName))
        {
            ZyLog.LogError(LogModule.Bundle, $"The click effect has no template name, bundle={m_clickEffectBundle}");
            return;
        }
        AssetBundleManager.Instance.LoadAsset<Template>(m_clickEffectBundle, m_clickEffectName, OnTemplateLoaded);
    }

    protected override void LateUpdate()
    {
        // While there are touches, pointer 0 is left out, so a touch that is reported as the mouse
        // too does not play two effects.
        var hasTouches = World.Input.Touches.Count > 0;
        for (var i = 0; i < World.Input.Events.Count; i++)
        {
            var input = World.Input.Events[i];
            var isMouse = input.Pointer == 0;
            if (!isMouse || !hasTouches)
            {
                Follow(input);
            }
        }
    }

    private void Follow(in InputEvent input)
    {
        if (input.Kind == InputKind.PointerDown)
        {
            m_states[input.Pointer] = new PointerClickState(input.Position, false);
            return;
        }
        // A move or release without a remembered press is ignored.
        if (!m_states.TryGetValue(input.Pointer, out var state))
        {
            return;
        }
        // Once dragging, a pointer stays so even if it returns. With the threshold of 15, a press
        // at x 100 that moves to 120 and is released at 100 plays nothing, while a distance of
        // exactly 15 is still a tap. The release is measured too, in case no move came before it.
        var isDragging = state.IsDragging || Vector2.Distance(state.StartPosition, input.Position) > clickMoveThreshold;
        switch (input.Kind)
        {
            case InputKind.PointerMove:
                m_states[input.Pointer] = state with { IsDragging = isDragging };
                break;
            case InputKind.PointerUp:
                m_states.Remove(input.Pointer);
                if (!isDragging)
                {
                    PlayAtScreenPoint(input.Position);
                }
                break;
            case InputKind.PointerCancel:
                m_states.Remove(input.Pointer);
                break;
        }
    }

    private void OnTemplateLoaded(Template? template)
    {
        // Loading can end after the layer has been destroyed, and then there is no root left to
        // fill.
        if (!this.IsAlive())
        {
            return;
        }
        if (template == null)
        {
            ZyLog.LogError(LogModule.Bundle, $"The click effect cannot be loaded, bundle={m_clickEffectBundle} asset={m_clickEffectName}");
            return;
        }
        m_pool = new ObjectPool<BootstrapClickEffectItem>(template.Prototype, m_effectRoot, Math.Max(0, initialPoolSize), CreateItem);
        m_pool.SetObjectPoolItemOrder(ObjectPoolItemOrder.BOTTOM);
    }

    private BootstrapClickEffectItem CreateItem(SceneObject copy)
    {
        var box = copy.GetOrAdd<Box>();
        // Whatever the template has set, the effect is placed by its middle, measured from the
        // middle of the root.
        box.AnchorMin = box.AnchorMax = box.Pivot = new Vector2(0.5f);
        foreach (var graphic in copy.GetAllBelow<Graphic>())
        {
            graphic.Hits = false;
        }
        var item = copy.GetOrAdd<BootstrapClickEffectItem>();
        item.Init(this);
        return item;
    }
}
