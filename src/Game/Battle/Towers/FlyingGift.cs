using System.Numerics;

namespace Game;

/// <summary>
/// What a tower has made for the player, on its way to the hand at the lower edge of the picture, or to the hero. It is there already; this
/// one is for the eyes.
/// </summary>
public sealed class FlyingGift : Component
{
    private const float Duration = 0.8f;
    private const float Height = 4;

    [Authored] private bool m_toHero;

    private Vector2 m_start;
    private float m_seconds;

    public void Fly(Vector2 start)
    {
        (m_start, m_seconds) = (start, 0);
        Object.WorldPosition = start;
        Object.SetActive(true);
    }

    protected override void Update()
    {
        m_seconds += Clock.Step;
        if (m_seconds >= Duration || PositionTools.MainCamera is not { } camera)
        {
            Object.SetActive(false);
            return;
        }
        var end = m_toHero ? RoleManager.Instance.GetRolePosition(UnitType.Tower) : camera.ToWorld(new Vector2(World.Screen.Width / 2f, 0));
        Object.WorldPosition = CurrencyFlyIcon.EvaluateQuadraticBezier(
            m_start, m_start + new Vector2(0, Height), end, EaseCurve.At(Ease.InQuad, m_seconds / Duration));
    }
}
