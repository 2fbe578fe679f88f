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
        Assert.Equal([
            "tables/CsvGuideStep.csv: Row 2 points at nothing. There is no screen 'UiMenus'.",
            "tables/CsvGuideStep.csv: Row 3 points at nothing. UiMenu has no member 'm_btnClosed'.",
            "tables/CsvGuideStep.csv: Row 4 points at nothing. UiMenu has no object 'root/open'.",
        ], _trial.Build());
    }
}
