/*
 * Keeps a shield effect on a fighter's object in step with the shields of its unit. Binding finds
 * the unit through a component on or above the object, subscribes to its shield events and sets
 * the effect by the present state; from then on the events drive it. The effect is made when it is
 * first needed and afterwards switched on and off. Disabling unsubscribes and hides it, and the
 * next enabling binds anew.
 */
using System.Numerics;

namespace Game;

/// <summary>Shows on a fighter that he has a shield. Stands on his object or below it.</summary>
public sealed class UnitStatusEffectRoot : Component
{
    [Authored] private AssetBundleName m_effectBundle = AssetBundleName.Battle;
    [Authored] private string m_shieldTemplateName = "R_Shield";

    /// <summary>The shield moves when it takes damage.</summary>
    [Authored] private bool m_restartShieldAnimationOnRefresh = true;

    private UnitAttributes? m_unit;
    private SceneObject? m_shieldEffect;
    private Animator? m_shieldAnimator;

    protected override void Enabled() => TryBindOwnerUnit();

    protected override void Started() => TryBindOwnerUnit();

    // The unit comes later than the object that is taken from a pool.
    protected override void Update()
    {
        // Searches only while nothing is bound; a bound unit is kept until Disabled lets it go.
        if (m_unit == null)
        {
            TryBindOwnerUnit();
        }
    }

    protected override void Disabled()
    {
        UnbindOwnerUnit();
        HideShieldEffect();
    }

    /// <summary>
    /// The first component that yields a unit wins, in the order role, monster, tower. Null means
    /// that none has one yet.
    /// </summary>
    private UnitAttributes? ResolveOwnerUnit() =>
        Object.GetAbove<RoleBase>()?.GetUnit() ?? Object.GetAbove<MonsterBase>()?.GetUnit() ?? Object.GetAbove<TowerBase>()?.m_unit;

    private void TryBindOwnerUnit()
    {
        if (ResolveOwnerUnit() is not { } unit)
        {
            return;
        }
        // Enabled and Started both come here. Without this check the same unit would be subscribed
        // twice and each event handled twice.
        if (unit != m_unit)
        {
            UnbindOwnerUnit();
            m_unit = unit;
            unit.OnShieldAdded += OnShieldAdded;
            unit.OnShieldConsumed += OnShieldConsumed;
            unit.OnShieldRemoved += OnShieldRemoved;
        }
        // A shield given before the binding raised no event here, so the state has to be read
        // once.
        RefreshShieldVisible();
    }

    private void UnbindOwnerUnit()
    {
        if (m_unit is { } unit)
        {
            unit.OnShieldAdded -= OnShieldAdded;
            unit.OnShieldConsumed -= OnShieldConsumed;
            unit.OnShieldRemoved -= OnShieldRemoved;
            m_unit = null;
        }
    }

    private void RefreshShieldVisible()
    {
        if (m_unit is { HasShield: true })
        {
            ShowShieldEffect(restartAnimation: false);
        }
        else
        {
            HideShieldEffect();
        }
    }

    private void OnShieldAdded(UnitShield shield) => ShowShieldEffect(restartAnimation: true);

    // When nothing is left, the shield's removal follows.
    private void OnShieldConsumed(UnitShield shield, BigNumber consumed)
    {
        if (m_unit is { HasShield: true })
        {
            ShowShieldEffect(m_restartShieldAnimationOnRefresh);
        }
    }

    /// <summary>
    /// Reads the state again instead of just hiding, because another shield may still hold.
    /// </summary>
    private void OnShieldRemoved(UnitShield shield, ShieldRemoveReason reason) => RefreshShieldVisible();

    private void ShowShieldEffect(bool restartAnimation)
    {
        if (EnsureShieldEffect() is not { } effect)
        {
            return;
        }
        if (!effect.ActiveSelf)
        {
            // Its animation begins anew with it.
            effect.SetActive(true);
        }
        else if (restartAnimation)
        {
            m_shieldAnimator?.Reset();
        }
    }

    private void HideShieldEffect()
    {
        // Does nothing before the first showing, so hiding never loads the template.
        if (m_shieldEffect.IsAlive())
        {
            m_shieldEffect.SetActive(false);
        }
    }

    private SceneObject? EnsureShieldEffect()
    {
        // True before the first use and also when the effect was destroyed; the animator is then
        // fetched anew along with it.
        if (!m_shieldEffect.IsAlive())
        {
            if (AssetBundleManager.Instance.LoadLocalAsset<Template>(m_effectBundle, m_shieldTemplateName) is not { } template)
            {
                ZyLog.LogWarning(LogModule.Battle, $"护盾表现资源未找到: {m_shieldTemplateName}");
                return null;
            }
            // Made inactive, so that ShowShieldEffect finds it off and starts it by switching it
            // on.
            m_shieldEffect = template.Make(Object, active: false);
            m_shieldEffect.Name = m_shieldTemplateName;
            m_shieldAnimator = m_shieldEffect.GetBelow<Animator>();
        }
        (m_shieldEffect.Position, m_shieldEffect.Rotation, m_shieldEffect.Scale) = (Vector2.Zero, 0, Vector2.One);
        return m_shieldEffect;
    }
}
