/*
 * Checks what the build says about the steps of the guide in CsvGuideStep. One test has steps
 * whose screen, member or object does not exist, the other has words that cover their target or
 * leave the screen once they are laid out in a language. Both write a small screen and a table,
 * and compare all lines of the build, so a step that is right must stay unnamed.
 */
namespace Content.Tests;

public sealed class GuideCheckTests : IDisposable
{
    private readonly ContentTrial _trial = new();

    public void Dispose() => _trial.Dispose();

    [Fact]
    public void Tells_of_steps_that_point_at_nothing()
    {
        _trial.Write("screens/UiMenu.xml", """<Object><UiMenu/><Object name="root"><Object name="close"/></Object></Object>""");
        _trial.Write("tables/CsvGuideStep.csv", """
            ID,PageTarget,TargetField,NodePath
            int,string,string,string
            1,UiMenu,m_btnClose,root/close
            2,UiMenus,,root/close
            3,UiMenu,m_btnClosed,
            4,UiMenu,,root/open
            """);
        // Row 1 is right in all columns. Rows 3 and 4 leave one column empty, which is not a
        // mistake. Row 2 is named once for its screen, without a second line for the path in it.
        Assert.Equal([
            "tables/CsvGuideStep.csv: Row 2: Points at nothing. There is no screen 'UiMenus'.",
            "tables/CsvGuideStep.csv: Row 3: Points at nothing. UiMenu has no member 'm_btnClosed'.",
            "tables/CsvGuideStep.csv: Row 4: Points at nothing. UiMenu has no object 'root/open'.",
        ], _trial.Build());
    }

    [Fact]
    public void Tells_of_words_without_room_in_some_language()
    {
        _trial.Write("screens/UiMenu.xml", """<Object><UiMenu/><Object name="close" rect="300 500 120 100"/></Object>""");
        // The tip keeps its width of 400 and grows in height with its words, so a long sentence
        // takes more lines and more room.
        _trial.Write("screens/UiGuideMask.xml", """
            <Object><UiGuideMask/><Object name="tip" size="400 10">
              <ColumnLayout controlHeight="true"/><FitContent height="true"/>
              <Object name="text" size="400 10"><Label size="40"/></Object>
            </Object></Object>
            """);
        // Only the English sentence is long. The others are so short that the same places have
        // room for them, which is why EN_US alone is named below.
        _trial.Write("texts/tables/guide.csv", """
            Guid,ZH_CN,ZH_TW,EN_US,FA_IR
            string,string,string,string,string
            Close,关,關,This door can be closed by everybody who has a hand that is free to do so,بستن
            """);
        _trial.Write("tables/CsvGuideStep.csv", """
            ID,PageTarget,NodePath,DialogText_L,TipTextPos
            int,string,string,string,vector2
            1,UiMenu,close,Close,"[0,-60]"
            2,UiMenu,close,Close,"[0,60]"
            3,UiMenu,close,Close,"[0,680]"
            """);
        // The three rows differ only in TipTextPos. At -60 the words have room in all languages,
        // at 60 they cover the object, and at 680 they are off the screen.
        Assert.Equal([
            "tables/CsvGuideStep.csv: Row 2: Its words lie over what they speak of in EN_US.",
            "tables/CsvGuideStep.csv: Row 3: Its words leave the screen in EN_US.",
        ], _trial.Build());
    }
}
