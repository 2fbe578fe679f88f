namespace Content.Tests;

public sealed class LooseEndsTests : IDisposable
{
    private readonly ContentTrial _trial = new();

    public void Dispose() => _trial.Dispose();

    [Fact]
    public void A_build_fails_for_what_nothing_leads_to_unless_it_is_kept_on_purpose()
    {
        _trial.Write("art/sprites.txt", "coded : square\nstep_1 : square\nshown : square\npainted : square\nkept : square\nloose : square");
        _trial.Write("art/scenes.txt", "scene land\nput painted 0 0 10");
        _trial.Write("objects/Thing.xml", """<Object at="0 0"><SpriteRenderer sprite="shown"/></Object>""");
        _trial.Write("tables/CsvReward.csv", "ID,ItemList\nint,int[][]\n7,\n8,\n9,\n");
        _trial.Write("tables/CsvShop.csv", "ID,RewardId\nint,int\n1,7\n");
        _trial.Write("tables/CsvMonster.csv", "ID,Health,Defense,Attack,AttackRange\nint,float,float,float,float\n1,5,0,5,\n2,5,50,5,\n");
        _trial.Write("kept.txt", "kept gone CsvMonster.Attack : for later");
        _trial.Write("../src/Game/Thing.cs", """
            class Thing { string[] names = ["coded", $"step_{1}", "land", "Thing"]; int reward = 8; float health = GetConfig<CsvMonster>()[0].Health; }
            class CsvMonster { public float Defense { get; set; } }
            """);
        _trial.Write("../src/Game/Shop.cs", "class Shop { Thing thing; }");
        Assert.Equal(
            [
                "art/sprites.txt:6: Nothing leads to the picture 'loose'. Use it, take it away, or say in kept.txt why it stays.",
                "kept.txt:1: 'gone' is in use or gone. Take it off this list.",
                "tables/CsvMonster.csv:4: No code reads 'CsvMonster.Defense', so this value does nothing. Take it away, or say in kept.txt why it stays.",
                "tables/CsvReward.csv:5: Nothing leads to the row 'CsvReward/9'. Use it, take it away, or say in kept.txt why it stays.",
            ],
            _trial.Build().Where(static line => !line.Contains("component") && !line.Contains("screen") && !line.Contains("CsvShop")));
    }
}
