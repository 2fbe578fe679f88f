using System.Numerics;

namespace Game;

/// <summary>Whoever builds may get a random tower card, with a chance in percent.</summary>
public sealed class ExtraTowerOnBuildBuff(string explain, BuffTargetType targetType, float[] floats)
    : GrowingChanceBuff(explain, targetType, floats), ITowerBuildComplete
{
    public void OnBuild(int towerID, Vector2 worldPos, int towerIndex)
    {
        if (Succeeds())
        {
            BringCards(Hand.AnyTower, 1);
        }
    }
}
