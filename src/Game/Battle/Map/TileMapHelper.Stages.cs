/*
 * Gives fixed places for spawn points, background and map, of which only the map's depends on the
 * stage.
 */
using System.Numerics;

namespace Game;

public sealed partial class TileMapHelper
{
    /// <summary>Until the battle's data tells these places.</summary>
    private static class GameData
    {
        /// <summary>
        /// x goes from -6.5 to 6.5 in steps of 1.
        /// </summary>
        private static readonly Vector2[] s_row = [.. Enumerable.Range(0, 14).Select(i => new Vector2(i - 6.5f, 14.5f))];

        public static Vector2[] GetEnemyGroundSwapPoints(int stage) => s_row;

        public static Vector2 GetBackgroundLocalPosition(int stage) => new(9, 15);

        public static Vector2 GetMapLocalPosition(int stage) => stage is >= 1000 and < 3001 ? new Vector2(-3, 0) : Vector2.Zero;
    }
}
