namespace Game;

// The one place where a row becomes a buff, in battles and outside.
public sealed partial class BuffManager
{
    private const string AnyTowerKey = "picks.newTower";
    private const int BringCardAfterWaves = 20039;

    /// <summary>A new buff; null without a row.</summary>
    /// <param name="values">In place of the row's values. The buff keeps the array, to make copies from.</param>
    public static BuffBase? CsvIdToBuff(int csvBuffId, float[]? values = null)
    {
        if (CsvConfigManager.GetConfig<CsvBuff>(csvBuffId) is not { } row)
        {
            ZyLog.LogError(LogModule.Battle, $"buff config not found ,buff id is :{csvBuffId}");
            return null;
        }
        values ??= row.GetValues();
        var buff = Make(csvBuffId, TextOf(row, values), BuffValues.Of(values));
        buff.SetWeight(row.Weight);
        buff.SetTowerType((TowerType)row.TowerType);
        buff.SetApplyMaxCount(row.Num);
        ZyLog.Log(LogModule.Tmp, $"set buff {row.ID} num {row.Num}", "red");
        buff.SetBuffCsvID(csvBuffId);
        buff.SetDynamicParams(values);
        return buff;
    }

    /// <summary>The same effect as another object, with counts of its own.</summary>
    public static BuffBase? CopyBuffStatic(BuffBase? buff)
    {
        var copy = buff == null ? null : CsvIdToBuff((int)buff.CsvID, buff.GetDynamicParams());
        copy?.Copy(buff);
        return copy;
    }

    /// <summary>The description of a row with these values in it, or with its own.</summary>
    public static string ToString(int buffID, float[]? buffValue = null)
    {
        if (CsvConfigManager.GetConfig<CsvBuff>(buffID) is { } row)
        {
            buffValue ??= row.GetValues();
            return FastFormatter.FastFormat(TextOf(row, buffValue), buffValue);
        }
        ZyLog.LogError(LogModule.Battle, $"csvbuff is null  buffid:{buffID}");
        return "";
    }

    // Which card it brings is a number among the values, but a name for the player.
    private static string TextOf(CsvBuff row, float[] values)
    {
        if (row.ID != BringCardAfterWaves)
        {
            return row.Explain_L;
        }
        var card = CsvConfigManager.GetConfig<CsvActiveItem>((int)values.ElementAtOrDefault(3));
        return row.Explain_L.Replace("{3}", card?.Name_L ?? LocalizedUtil.Instance.GetLocalizedTextContent(AnyTowerKey));
    }

    private static BuffBase Make(int csvBuffId, string text, BuffValues values)
    {
        if (BuffKinds.Find(csvBuffId) is { } make)
        {
            return make(text, values);
        }
        ZyLog.LogWarning(LogModule.Battle, $"buff get instantiate is null id :{csvBuffId}");
        return new EmptyBuff(text, BuffTargetType.None, []);
    }
}
