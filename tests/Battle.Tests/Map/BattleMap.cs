using System.Numerics;
using Game;
using Game.Tests;

namespace Battle.Tests;

/// <summary>
/// A drawn map loaded for a battle, with towers that the test builds by the usual events. Its upper row is where monsters come in, its
/// first column the leftmost of their places.
/// </summary>
public sealed class BattleMap
{
    /// <summary>Row of a tower that takes one cell, and of one that takes two beside each other.</summary>
    public const int Small = 21;
    public const int Wide = 31;

    private readonly ManualTime m_time;
    private readonly Dictionary<int, int> m_towers = [];
    private readonly DrawnMap m_drawing;
    private int m_lastTower;

    public BattleMap(string drawing, int stage = 1, string nerfTower = "")
    {
        m_time = StaticServices.Reset();
        ComponentTypes.Register(typeof(TileMap).Assembly);
        m_drawing = new DrawnMap(drawing);
        TestTables.Load(
            ("CsvGameStage", $"ID,MapPrefab,Background,NerfTower\nint,string,string,int[]\n{stage},map_trial,,{nerfTower}\n"),
            ("CsvTower", "ID,TowerType,Size\nint,int,vector2\n21,20,\"[1,1]\"\n31,30,\"[2,1]\"\n801,800,\"[1,1]\"\n1001,1000,\"[1,1]\"\n"
                + "1011,1010,\"[1,1]\"\n1021,1020,\"[1,1]\"\n1101,1100,\"[1,1]\"\n1201,1200,\"[1,1]\"\n"));
        var entry = GameData.GetEnemyGroundSwapPoints(stage)[0] - GameData.GetMapLocalPosition(stage);
        var text = m_drawing.ToTemplate((int)MathF.Floor(entry.X), (int)MathF.Floor(entry.Y) + 1 - m_drawing.Height);
        AssetBundleManager.Instance.GetLocalBundle(AssetBundleName.GameMap).SetAsset(Read("map_trial", text));
        AssetBundleManager.Instance.GetLocalBundle(AssetBundleName.Battle).SetAsset(Read("LuckyCell", """
            <Object at="0 0"><MapSpecialGridNode arrow="#arrow" clover="#clover"/>
            <Object name="clover" at="0 0"><SpriteRenderer/></Object><Object name="arrow" at="0 0" active="false"/></Object>
            """));
        EventManager.addEvent<Vector2, int>(EventName.Tower_Build, Build);
        EventManager.addEvent<Vector2>(EventName.Tower_Remove, point => Take(EventName.Tower_Remove_Comlete, point));
        EventManager.addEvent<Vector2>(EventName.Tower_Clear, point => Take(EventName.Tower_Clear_Comlete, point));
        Helper.Init(stage);
        Helper.Reload(null, () => LoadCount++);
    }

    public static TileMapHelper Helper => TileMapHelper.Instance;

    public int LoadCount { get; private set; }

    /// <summary>The rows of all towers that stand, in the order in which they were built.</summary>
    public IEnumerable<int> Towers => m_towers.OrderBy(tower => tower.Key).Select(tower => tower.Value);

    /// <summary>The middle of the cell with this letter in the world.</summary>
    public Vector2 this[char letter] => Helper.GridIndexToWorldCenter(m_drawing[letter]);

    public void Run(int frames)
    {
        for (; frames > 0; frames--)
        {
            m_time.Advance(1 / 60.0);
            World.Current.Frame(null);
        }
    }

    // As the game's towers do it: one that stands is not built over.
    private void Build(Vector2 point, int towerId)
    {
        var record = Helper.GetTileGridStruct(point);
        if (!m_towers.ContainsKey(record.TowerIndex))
        {
            Helper.OnTowerBuild(towerId, Helper.GridIndexToWorldPosition(record.GridIdx), ++m_lastTower);
            m_towers.Add(m_lastTower, towerId);
        }
    }

    private void Take(EventName told, Vector2 point)
    {
        var index = Helper.GetTileGridStruct(point).TowerIndex;
        EventManager.sendEvent(told, m_towers[index], point, index);
        m_towers.Remove(index);
    }

    private static Template Read(string name, string text)
    {
        TemplateReader reader = new(AssetPacks.Current, World.Current);
        var template = reader.Read(name, text)!;
        Assert.Empty(reader.Problems);
        return template;
    }
}
