namespace Content.Tests;

public sealed class WantedTests : IDisposable
{
    readonly ContentTrial _trial = new();

    public void Dispose() => _trial.Dispose();

    [Fact]
    public void Lists_what_code_and_tables_ask_for_and_nobody_made()
    {
        _trial.Write("tables/CsvTower.csv", "ID,Level,Size,SoundName\nint,int,vector2,string\n11,1,\"[2,2]\",boom\n12,2,\"[2,3]\",boom\n21,1,\"[2,2]\",\n");
        _trial.Write("art/sprites.txt", "tower_11 : square\ngrid_2_3 : square\nstep_1 : square");
        _trial.Write("wanted.txt", """
            Common picture tower_{CsvTower.ID Level=1} grid_{CsvTower.Size} step_{1..3}
            Audio sound atk_{CsvTower.SoundName}
            Battle picture tower_11
            Battle picture x_{CsvTower.Colour}
            somewhere
            """);
        Assert.Equal([
            "wanted.txt:4: {CsvTower.Colour} names no column of CsvTower.",
            "wanted.txt:5: A wanted asset is written: LABEL picture, sound, template, clip or material, NAME ...",
            "Common picture: tower_21 grid_2_2 step_2 step_3", "Audio sound: atk_boom", "Battle picture: tower_11",
        ], _trial.ListMissing());
    }
}
