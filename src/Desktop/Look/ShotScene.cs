using System.Numerics;
using Game;
using Tables;

namespace Desktop.Look;

/// <summary>Every row of CsvBullet at work: fired several times at a monster that stands still, so that one is on its way while another hits.</summary>
internal static class ShotScene
{
    private const int Columns = 5;
    private const float ColumnWidth = 3;
    private const float RowHeight = 3.9f;
    private const float Distance = 2.4f;
    private const float SecondsOfZoom = 4;
    private const int Volleys = 4;
    private const float SecondsBetween = 0.11f;

    /// <summary>Only towers can hold the first two, and the others are for the hero.</summary>
    private static readonly int[] s_others = [1270, 1280, 42, 1601, 1603];

    private static readonly Vector2 s_heroPlace = new(6, -14);

    /// <summary>For all kinds alike: a factor on the damage, then seconds or a chance.</summary>
    private static readonly float[] s_values = [1, 1];

    public static void Fill(Stage stage)
    {
        var run = Onlooker.Begin(stage.Time);
        run.Play(SecondsOfZoom);
        var hero = RoleManager.Instance.m_unit!;
        hero.m_baseStats.ProjectileRange = Distance;
        hero.OwnerTransform!.WorldPosition = s_heroPlace;
        List<(int Id, Vector2 Start, MonsterBase Target)> lanes = [];
        foreach (var row in CsvConfigManager.GetConfig<CsvBullet>().Where(static row => !s_others.Contains(row.ID)))
        {
            var start = new Vector2((lanes.Count % Columns - (Columns - 1) / 2f) * ColumnWidth, 12.5f - lanes.Count / Columns * RowHeight);
            MonsterManager.Instance.SummonMonster(11, speed: 0, start + new Vector2(0, Distance));
            MonsterBase? target = null;
            MonsterManager.Instance.ForEachAliveMonster(monster => target = monster.RuntimeID > (target?.RuntimeID ?? -1) ? monster : target);
            target!.GetUnit().m_baseStats.MaxHealthBig = BigNumber.FromDouble(1e9);
            target.GetUnit().SetCurrHealth();
            lanes.Add((row.ID, start, target));
        }
        for (var volley = 0; volley < Volleys; volley++)
        {
            foreach (var (id, start, target) in lanes)
            {
                BulletManager.Instance.OpenFire(start, target.Object.WorldPosition, id, hero, target.Object, s_values);
            }
            run.Play(SecondsBetween);
        }
        stage.Seconds = 0;
    }
}
