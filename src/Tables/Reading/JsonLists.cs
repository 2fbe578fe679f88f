/*
 * Parses a cell as one JSON array and hands back a typed array. Each public method gives Read an
 * item reader and a description of the expected form; Read opens the JSON and Items collects the
 * elements. Nested lists work because IntList is itself an item reader that calls Items again.
 * Failures of form or range leave as FormatException, which Cells.ParseList relies on to try plain
 * comma-separated text.
 */
using System.Text;
using System.Text.Json;

namespace Tables;

/// <summary>Reads the lists that stand in cells as JSON, such as [1,2,3] or [[1001,5],[1002,10]].</summary>
public static class JsonLists
{
    /// <summary>
    /// The reader is a struct that moves as it reads, so it goes by ref; a copy would leave the
    /// caller's position behind. Func cannot declare a ref parameter.
    /// </summary>
    private delegate T ReadItem<T>(ref Utf8JsonReader json);

    public static int[] Ints(string cell) => Read(cell, "a list of whole numbers such as [1,2,3]", Int);

    public static long[] Longs(string cell) => Read(cell, "a list of whole numbers such as [1,2,3]", Long);

    public static float[] Floats(string cell) => Read(cell, "a list of numbers such as [0.5,2]", Float);

    public static string[] Strings(string cell) => Read(cell, "a list of texts such as [\"a\",\"b\"]", String);

    public static int[][] IntLists(string cell) =>
        Read(cell, "lists of whole numbers such as [[1001,5],[1002,10]]", IntList);

    private static int Int(ref Utf8JsonReader json) => json.GetInt32();

    private static long Long(ref Utf8JsonReader json) => json.GetInt64();

    private static float Float(ref Utf8JsonReader json) => Finite(json.GetSingle());

    private static string String(ref Utf8JsonReader json) => json.GetString() ?? throw new FormatException("null is no text");

    private static int[] IntList(ref Utf8JsonReader json) => Items(ref json, Int);

    private static float Finite(float value) => float.IsFinite(value) ? value : throw new FormatException("the number is too large");

    private static T[] Read<T>(string cell, string expected, ReadItem<T> readItem)
    {
        try
        {
            var json = new Utf8JsonReader(Encoding.UTF8.GetBytes(cell));
            json.Read();
            var items = Items(ref json, readItem);
            // Reading on after the closing bracket makes trailing text such as "[1] 2" fail
            // instead of being dropped.
            json.Read();
            return items;
        }
        catch (Exception e) when (e is JsonException or FormatException or InvalidOperationException)
        {
            throw new FormatException($"expected {expected}", e);
        }
    }

    private static T[] Items<T>(ref Utf8JsonReader json, ReadItem<T> readItem)
    {
        if (json.TokenType != JsonTokenType.StartArray)
        {
            throw new FormatException("not a list");
        }
        var items = new List<T>();
        // An item reader must finish on the last token of its item. For [[1,5],[2]] the inner call
        // stops at its own closing bracket, and this Read moves on to the next list.
        while (json.Read() && json.TokenType != JsonTokenType.EndArray)
        {
            items.Add(readItem(ref json));
        }
        return [.. items];
    }
}
