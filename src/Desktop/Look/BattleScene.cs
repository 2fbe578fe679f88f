/*
 * Builds a still picture of a battle from fixed lists of towers, obstacles, monsters and shots.
 * Fill goes through the lists, copies each prototype into the stage's world with Put, and then
 * sets what is special to it: the side a creature faces, its health bar, or the moment of a shot's
 * animation. Animations are not stopped but slowed, so that after the stage's one second they have
 * reached the wanted moment. Changing that second shifts them all.
 */
using System.Numerics;
using Engine;
using Tables;

namespace Desktop.Look;

/// <summary>A busy moment of a battle, to see how grounds, towers, monsters and shots go together.</summary>
internal static class BattleScene
{
    /// <summary>
    /// Level goes to TowerScene.Put with the type; X and Y are the position in the world, with the
    /// middle of the board at zero.
    /// </summary>
    private static readonly (TowerType Type, int Level, float X, float Y)[] Towers =
    [
        (TowerType.ElectrifiedWall, 5, -5.5f, 6), (TowerType.Flamethrowing, 1, -2, 6), (TowerType.Cannon, 5, 4, 6), (TowerType.SpikeWall, 1, 6, 5),
        (TowerType.SnowMan, 5, -6, 1), (TowerType.AcceleratorLove, 1, -2, 0), (TowerType.Cake, 3, 0.5f, 0.5f), (TowerType.Crystal, 1, 6, 1.5f),
        (TowerType.BowLing, 4, -5.5f, -2), (TowerType.SkeletonArcher, 2, -5, -4), (TowerType.Arrow, 1, -3, -4), (TowerType.Warrior, 5, 4, -4),
        (TowerType.Goblin, 3, 6, -2), (TowerType.SkeletonMage, 4, 2, -2), (TowerType.Radiant, 1, -6, -7), (TowerType.Mine, 3, -2, -7.5f),
        (TowerType.ElectricGrid, 1, 2, -7), (TowerType.ElectricGrid, 5, 5, -7),
        (TowerType.ObstaclesChest, 1, -3.5f, 8.5f), (TowerType.GroundCapOneSummoner, 1, 2.5f, 2.5f), (TowerType.Stove, 1, 6.5f, -8.5f),
    ];

    /// <summary>
    /// Names are looked up in the RegionThings template, and one may be used repeatedly because
    /// each entry gets its own copy.
    /// </summary>
    private static readonly (string Name, float X, float Y)[] Obstacles =
    [
        ("meadow 1001", -6.5f, 8.5f), ("meadow 1002", 5.5f, 8.5f), ("meadow 1001", 0.5f, -4.5f), ("meadow 1002", -3.5f, -1.5f),
    ];

    // Health from 0 to 1; the unhurt show no bar.
    private static readonly (string Name, float X, float Y, int Side, float Health)[] Monsters =
    [
        ("Mon_11", -5.5f, 14, 6, 1), ("Mon_12", -2.4f, 13.8f, 6, 1), ("Mon_13", 1.5f, 14, 6, 1), ("Mon_11", 5.5f, 14, 6, 1),
        ("Mon_21", -3.8f, 12.3f, 7, 1), ("Mon_15", -0.8f, 11.8f, 6, 1), ("Mon_14", 3.5f, 12.2f, 5, 1), ("Mon_22", 6.5f, 12, 5, 1),
        ("Mon_14", -5.7f, 10.6f, 7, 1), ("Mon_23", -2.9f, 10.3f, 6, 1), ("Mon_24", 1.6f, 10.4f, 6, 1), ("Mon_13", 5, 10, 6, 0.8f),
        ("Mon_16", 1, 6.3f, 6, 0.6f), ("Mon_12", -3.1f, 3.8f, 0, 0.7f), ("Mon_11", -5, 3.3f, 7, 0.4f), ("Mon_602", 4.4f, 3.4f, 5, 0.8f),
        ("Mon_601", -0.6f, 3.6f, 6, 1), ("Mon_603", 3.2f, 0.4f, 4, 0.5f), ("Mon_604", 4.2f, -0.2f, 5, 1), ("Mon_21", 0.9f, -3.7f, 4, 0.3f),
        ("Mon_25", 3.4f, -9.9f, 4, 0.5f), ("Mon_11", 3.5f, -6.6f, 6, 0.3f), ("Mon_605", 5.4f, -0.3f, 6, 1),
    ];

    /// <summary>
    /// State must be one the shot's Animator can play. At is the share of that clip to show, from 0
    /// for its start to 1 for its end, and Turn becomes the Rotation.
    /// </summary>
    private static readonly (string Name, string State, float At, float X, float Y, float Turn)[] Shots =
    [
        ("chilliflame", "burn", 0.5f, 0.6f, 6.9f, 0), ("cherryblast", "burst", 0.4f, 1.6f, 5.6f, 0),
        ("slashwave", "fly", 0.2f, 0.2f, -3.8f, -90), ("crescent", "fly", 0.2f, 2.4f, -4.2f, 90),
        ("frostring", "spread", 0.4f, -6, 1, 0), ("sparkball", "fly", 0.3f, 5, 4, 40),
        ("punches", "bang", 0.4f, 4.2f, -0.1f, 0), ("stinkcloud", "swirl", 0.2f, -4.2f, -6.4f, 0),
        ("creamshot", "splat", 0.4f, -0.5f, 3.8f, 0), ("magicball", "fly", 0.3f, 2.6f, -0.3f, 0),
        ("hamsterball", "roll", 0.3f, -3.2f, 2.6f, 0), ("levelup", "rise", 0.4f, -3, -4.4f, 0),
    ];

    public static void Fill(Stage stage, string ground)
    {
        stage.AddGround(ground);
        stage.AddSprite("core", new Vector2(0, -9.85f)).Object.Scale = new Vector2(0.86f);
        // The animation speeds below count on exactly this much time passing.
        stage.Seconds = 1;
        foreach (var (type, level, x, y) in Towers)
        {
            TowerScene.Put(stage, type, new Vector2(x, y), level);
        }
        var things = AssetPacks.Current.Find<Template>("RegionThings")!.Prototype;
        foreach (var (name, x, y) in Obstacles)
        {
            Put(stage, things.Find(name)!, x, y);
        }
        foreach (var (name, x, y, side, health) in Monsters)
        {
            var monster = Put(stage, AssetPacks.Current.Find<Template>(name)!.Prototype, x, y);
            Turn(monster, side);
            if (health < 1)
            {
                // The colour follows the name and not the health. It completes the name of a
                // sprite, so a new one needs a matching "ui.fill." picture. Mon_15 stands in the
                // list unhurt and therefore gets no bar.
                AddBar(stage, monster, health, name is "Mon_16" ? "red" : name is "Mon_15" or "Mon_25" ? "gold" : "green");
            }
        }
        var hero = Put(stage, AssetPacks.Current.Find<Template>("Hero_7001")!.Prototype, -0.9f, -4);
        Turn(hero, 7);
        hero.GetBelow<Animator>()!.Play("attack");
        // Here the speed is set directly: after one second the attack is 0.12 seconds in, whatever
        // the length of its clip.
        hero.GetBelow<Animator>()!.Speed = 0.12f;
        AddBar(stage, hero, 0.85f, "green");
        var shots = AssetPacks.Current.Find<Template>("Shots")!.Prototype;
        foreach (var (name, state, at, x, y, turn) in Shots)
        {
            var shot = Put(stage, shots.Find(name)!, x, y);
            shot.Rotation = turn;
            // Creatures have order 1, so the frostring lies beneath them and the other shots
            // above.
            shot.Get<SpriteGroup>()!.Order = name is "frostring" ? -5 : 10;
            var animator = shot.Get<Animator>()!;
            animator.Play(state);
            // Play has to come first, as State is read from what it started. A clip of 0.8 seconds
            // with At 0.5 gets speed 0.4 and stands at its half after one second.
            animator.Speed = animator.State!.Clip!.Seconds * at;
        }
    }

    /// <summary>
    /// Works on a copy without a parent, so the shared prototype keeps its own position and later
    /// entries can use it again.
    /// </summary>
    private static SceneObject Put(Stage stage, SceneObject prototype, float x, float y)
    {
        var copy = SceneCopy.Make(prototype, null, active: true, stage.World);
        copy.Position = new Vector2(x, y);
        return copy;
    }

    /// <summary>
    /// Needs a child "body" with both a SpriteRenderer and a TurningFigure. Side is an index into
    /// Directions, and one beyond its end throws.
    /// </summary>
    private static void Turn(SceneObject creature, int side)
    {
        var body = creature.Find("body")!;
        var picture = body.Get<SpriteRenderer>()!;
        picture.Sprite = body.Get<TurningFigure>()!.Directions[side];
        // As towers do, so that whoever stands lower is in front.
        picture.Order = 1;
    }

    /// <summary>
    /// Call it after the creature has its position: the bar belongs to the canvas, is placed once
    /// and does not follow.
    /// </summary>
    private static void AddBar(Stage stage, SceneObject creature, float health, string colour)
    {
        var height = creature.GetBelow<Figure>()!.Size;
        // Small figures still get a bar of 44: size 60 would give only 36, while size 100 gives
        // 60.
        var width = Math.Max(44, height * 0.6f);
        // Moves from the world, with zero in the middle and Y upwards, to a canvas of 720 by 1440.
        // A creature of size 100 at zero has a bar 60 wide, so place is (330, 778), and the rect
        // below turns Y round to 662.
        var place = creature.Position * Sprite.UnitsPerCell + new Vector2(-width / 2 + 360, height * 0.5f + 720 + 8);
        var text = $"""
            <Object rect="{place.X} {1440 - place.Y} {width} 11">
              <Image sprite="hp.back"/>
              <Object inset="2"><Image sprite="ui.fill.{colour}" fill="{health}"/></Object>
            </Object>
            """;
        new TemplateReader(AssetPacks.Current, stage.World).Read("bar", text)!.Make(stage.Canvas, active: true);
    }
}
