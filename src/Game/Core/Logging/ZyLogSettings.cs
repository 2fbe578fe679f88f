namespace Game;

/// <summary>Which log lines are written.</summary>
public sealed class ZyLogSettings
{
    public bool enableTmp = true;
    public bool enableSys = true;
    public bool enableNet = true;
    public bool enableEvent = true;
    public bool enableAsset = true;
    public bool enableTmp2 = true;
    public bool enableTmp3 = true;
    public bool enableTmp4 = true;
    public bool enableTower = true;
    public bool enableBattle = true;
    public bool enableGuide = true;
    public bool enableCsvHotLoad = true;
    public bool enableBundle = true;
    public LogLevel logLevel = LogLevel.None;
}
