/*
 * Checks the list of assets that are asked for but not made. The requests come from wanted.txt,
 * whose patterns can draw on tables, and from names in calls in the game's code. ListMissing
 * returns mistakes first and then the missing names by label and kind, while Build turns missing
 * names into a failure.
 */
namespace Content.Tests;

public sealed class WantedTests : IDisposable
{
    private readonly ContentTrial _trial = new();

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
            Somewhere picture x
            """);
        // Level=1 picks towers 11 and 21, and the sizes give grid_2_2 and grid_2_3. Names that
        // exist drop out, boom is listed once, and the empty sound name asks for nothing. tower_11
        // is still missing in Battle, because it was made in Common only.
        Assert.Equal([
            "wanted.txt:4: {CsvTower.Colour} names no column of CsvTower.",
            "wanted.txt:5: A wanted asset is written: LABEL picture, sound, template, state, clip or material, NAME ...",
            "wanted.txt:6: There is no label 'Somewhere'.",
            "Common picture: tower_21 grid_2_2 step_2 step_3", "Audio sound: atk_boom", "Battle picture: tower_11",
        ], _trial.ListMissing());
    }

    [Fact]
    public void A_build_fails_where_code_would_look_in_vain()
    {
        _trial.Write("wanted.txt", "# names\nCommon picture step_{1,2}");
        Assert.Equal(
            ["wanted.txt:2: Code looks up what is not there, Common picture: step_1 step_2. Make it, or take the name away."],
            _trial.Build());
    }

    [Fact]
    public void Names_in_calls_are_read_from_the_code_and_the_list_has_only_what_it_puts_together()
    {
        _trial.Write("../src/Game/Looks.cs", """
            GetSprite("sun", AssetBundleName.Common); GetSprite($"step_{number}", AssetBundleName.Common);
            LoadLocalAsset<Template>(AssetBundleName.Battle, "Meteorite"); Page("UiDoor", AssetBundleName.HallMain);
            PlaySound(isWon ? "hurray" : "alas", isLoop: false);
            """);
        _trial.Write("art/sprites.txt", "step_1 : square");
        _trial.Write("wanted.txt", "Common picture step_{1,2} sun stair_{1,2}");
        // The code's text step_ justifies that pattern, but nothing there begins with stair_.
        // Names from calls come before those of wanted.txt, and sun is not listed a second time.
        Assert.Equal([
            "wanted.txt:1: The code has no text that begins with 'stair_'. Take 'stair_{1,2}' away here.",
            "wanted.txt:1: The code itself names 'sun'. Take it away here.",
            "Common picture: sun", "Battle template: Meteorite", "HallMain template: UiDoor", "Audio sound: hurray alas",
            "Common picture: step_2 stair_1 stair_2",
        ], _trial.ListMissing());
    }

    [Fact]
    public void Finds_states_whose_clips_keep_silent()
    {
        _trial.Write("art/clips.txt", "clip shoot 1 once\nbody x 0:0 1:1\nevent .5 OnShot\nclip sleep 1 loop\nbody x 0:0 1:1");
        foreach (var (name, clip) in new[] { ("Tower", "shoot"), ("Stone", "sleep") })
        {
            _trial.Write($"objects/{name}.xml",
                $"""<Object at="0 0"><Animator><states><Item name="fire" when="Mode=2" clip="{clip}"/></states></Animator></Object>""");
        }
        _trial.Write("wanted.txt", "Battle state Tower/fire+OnShot Tower/rest Cloud/rest fire+OnShot Mode=2 Mode=3");
        // The fire of Tower tells OnShot, but that of Stone plays sleep, which does not. A state
        // without a template is looked for in all of them. Cloud is no template here and is passed
        // over, and no state asks for Mode=3.
        Assert.Equal(["Battle state: Tower/rest fire:sleep+OnShot Mode=3"], _trial.ListMissing());
    }
}
