using System.Numerics;

namespace Game;

/// <summary>Places on the board that are the same in every stage.</summary>
public static class BattleBoard
{
    /// <summary>The lower left corner of the usual board. The hero's places count from here.</summary>
    public static readonly Vector2 Corner = new(-9, -15);

    public static readonly Vector2 HeroStart = Corner + new Vector2(9, 12);

    /// <summary>Where he comes back after a defeat.</summary>
    public static readonly Vector2 HeroReturn = Corner + new Vector2(9, 7);
}
