namespace Game;

// Why a value is what it is, in words for the log.
public sealed partial class BuffController
{
    /// <summary>The groups that a factor is made of, such as "InGameSelection=0.4000 (x1.4000)".</summary>
    public string DescribeGroups<T>(Func<T, float> valueOf) where T : class
    {
        OrderedDictionary<ModifierGroupKey, float> sums = [];
        foreach (var buff in With<T>())
        {
            var value = valueOf(buff);
            if (value != 0)
            {
                var group = ModifierGroupKey.Of((BuffBase)(object)buff);
                sums[group] = sums.GetValueOrDefault(group) + value;
            }
        }
        return Join(", ", sums.Select(static sum => $"{sum.Key}={sum.Value:F4} (x{1 + sum.Value:F4})"));
    }

    /// <summary>The buffs that take part in a value.</summary>
    public string DescribeBuffs<T>(Func<T, float> valueOf, bool inGroups) where T : class
    {
        List<string> entries = [];
        foreach (var match in With<T>())
        {
            var value = valueOf(match);
            if (value != 0)
            {
                var buff = (BuffBase)(object)match;
                var group = inGroups ? $", group:{ModifierGroupKey.Of(buff)}" : "";
                entries.Add($"{buff.GetType().Name}(csv:{(int)buff.CsvID}, value:{value:F4}{group}, source:{buff.SourceGroup}"
                    + $", bucket:{buff.ModifierBucketKey}, sourceId:{buff.SourceID}, runtimeId:{buff.RuntimeID})");
            }
        }
        return Join("; ", entries);
    }

    private static string Join(string separator, IEnumerable<string> words) =>
        string.Join(separator, words) is { Length: > 0 } text ? text : "none";
}
