namespace Tables;

/// <summary>Experience that a hero needs to leave a level within a battle.</summary>
public sealed class CsvGamePlayerExp : CsvDataBase
{
    public int UpExp { get; set; }
}
