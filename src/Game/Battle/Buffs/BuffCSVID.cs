namespace Game;

/// <summary>The id of a buff's row. Any row may stand here; one has a name, since it is offered otherwise than all others.</summary>
public enum BuffCSVID
{
    AddTower = 1,
    BringCardAfterWaves = 20039,
}
