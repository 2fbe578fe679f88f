using System.Numerics;
using Engine;

namespace Desktop.Look;

/// <summary>Towers and monsters on the meadow: what stands lower covers what stands higher, and figures fade as a whole.</summary>
static class WorldScene
{
    static readonly string[] Towers = ["ice1", "coil1", "plant1", "ice2", "coil2", "plant2"];
    static readonly string[] Monsters = ["slime", "beetle", "bat"];

    public static void Fill(Stage stage)
    {
        stage.AddSprite("ground.meadow", Vector2.Zero).Order = short.MinValue;
        for (var i = 0; i < 24; i++)
        {
            stage.AddSprite(Towers[i % Towers.Length], new Vector2(-5.5f + i % 6 * 2.2f, 6 - i / 6 * 1.6f)).Object.Scale = new Vector2(0.9f);
        }
        for (var i = 0; i < 12; i++)
        {
            var monster = stage.AddSprite(Monsters[i % 3], new Vector2(-6 + i * 1.1f, -3 - i % 2 * 0.8f));
            monster.Object.Scale = new Vector2(0.6f);
            monster.FlipX = i % 2 == 1;
            monster.Flash = i < 6 ? i / 5f : 0;
            monster.Object.Add<SpriteGroup>().Alpha = i < 6 ? 1 : 1 - (i - 6) / 6f;
        }
    }
}
