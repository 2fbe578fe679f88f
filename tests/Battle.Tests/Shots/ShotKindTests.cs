using System.Numerics;
using Engine;
using Game;
using Game.Tests;

namespace Battle.Tests;

/// <summary>Each kind as the game's own rows and templates make it.</summary>
public sealed class ShotKindTests
{
    private readonly Field m_field = new(Field.Waves("1 900 900 900 11 1 1 20 0"));
    private readonly UnitAttributes m_tower = TestUnit.Tower(attack: 100);

    public ShotKindTests()
    {
        m_field.Run.Begin(Field.Stage, seed: 1);
        m_tower.SetOwnerTransform(new SceneObject("tower"));
        m_tower.m_baseStats.ProjectileRange = 6;
    }

    /// <summary>A monster stands three cells away; the attack is 100 and comes once a second.</summary>
    [Fact]
    public void Every_shot_hits_as_often_and_as_hard_as_its_kind_says_and_goes_back()
    {
        (int Shot, float[] Values, double Lost)[] expected =
        [
            (7, [], 100), (8, [], 100), (9, [], 100), (10, [], 100), (11, [], 100), (12, [], 100), (13, [], 100), (14, [], 200), (35, [], 100),
            (15, [], 200), (16, [0.5f], 100), (17, [], 100), (18, [2, 2.9f], 1000), (19, [1.5f, 0], 150), (30, [0.5f], 50), (31, [], 100),
            (26, [], 100), (27, [], 100), (29, [], 100), (33, [2.5f], 250), (1020, [], 100), (1030, [], 100), (1050, [], 100), (1060, [], 100),
            (1080, [], 100), (1090, [], 100), (1100, [], 100), (1110, [], 100), (1120, [1], 100), (1130, [], 100), (1150, [1], 100),
            (1160, [], 100), (1220, [], 100), (1230, [], 100), (1250, [], 100), (1290, [], 1000),
        ];
        List<string> wrong = [];
        foreach (var (shot, values, lost) in expected)
        {
            var target = Field.Put(11, 0, 3);
            // The ring burns round what it was aimed at.
            var aim = shot == 18 ? new SceneObject("hero") { Position = new Vector2(0, 1) } : target.Object;
            BulletManager.Instance.OpenFire(Vector2.Zero, new Vector2(0, 3), shot, m_tower, aim, values);
            m_field.Run.Play(10);
            if (Lost(target) != lost)
            {
                wrong.Add($"{shot}: {Lost(target)} {m_field.Run.Outcome}");
            }
            target.Object.SetActive(false);
        }
        Assert.Equal("", string.Join("; ", wrong));
        Assert.Empty(BulletManager.Instance.Object.Children.Where(static copy => copy.ActiveSelf).Select(static copy => copy.Name));
        Assert.Empty(m_field.Problems);
    }

    // A thousand millions do not count single points quite exactly.
    private static double Lost(MonsterBase monster) =>
        Math.Round((monster.GetUnit().MaxHealthBig - monster.GetUnit().CurHealthBig).ToDoubleClamped(), 1);
}
