/*
 * Sets up overlapping rows of sprites to check draw order, flash and fading in one picture.
 */
using System.Numerics;
using Engine;

namespace Desktop.Look;

/// <summary>Towers and monsters on the meadow: what stands lower covers what stands higher, and figures fade as a whole.</summary>
static class WorldScene
{
    static readonly string[] Towers = ["tower_21", "tower_31", "tower_191", "tower_51", "tower_61", "tower_271"];
    static readonly string[] Monsters = ["Mon_11_6", "Mon_13_6", "Mon_14_6"];

    public static void Fill(Stage stage)
    {
        stage.AddSprite("ground.meadow", Vector2.Zero).Order = short.MinValue;
        for (var i = 0; i < 24; i++)
        {
            // Rows are 1.6 apart, so that lower towers can overlap the ones above.
            stage.AddSprite(Towers[i % Towers.Length], new Vector2(-5.5f + i % 6 * 2.2f, 6 - i / 6 * 1.6f)).Object.Scale = new Vector2(0.9f);
        }
        for (var i = 0; i < 12; i++)
        {
            var monster = stage.AddSprite(Monsters[i % 3], new Vector2(-6 + i * 1.1f, -3 - i % 2 * 0.8f));
            monster.FlipX = i % 2 == 1;
            // The first six monsters run through the flash from 0 to 1 at full opacity.
            monster.Flash = i < 6 ? i / 5f : 0;
            // The other six fade from 1 down to 1/6, so even the last can still be seen.
            monster.Object.Add<SpriteGroup>().Alpha = i < 6 ? 1 : 1 - (i - 6) / 6f;
        }
    }
}
