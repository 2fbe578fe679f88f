using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace MessageStruct;

/// <summary>The JSON form of messages: keys are the names of the fields, unknown keys are skipped.</summary>
public static class MessageJson
{
    public static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new ShortFloat() },
        TypeInfoResolver = JsonTypeInfoResolver.Combine(MessageContext.Default, new DefaultJsonTypeInfoResolver()),
    };

    public static string Write<T>(T record) => JsonSerializer.Serialize(record, Options);

    /// <summary>Writes a record by its own type, whatever the caller's variable is declared as.</summary>
    public static string Write(object record) => JsonSerializer.Serialize(record, record.GetType(), Options);

    public static byte[] WriteUtf8<T>(T record) => JsonSerializer.SerializeToUtf8Bytes(record, Options);

    public static T? Read<T>(string text) => JsonSerializer.Deserialize<T>(text, Options);

    public static T? Read<T>(ReadOnlySpan<byte> utf8) => JsonSerializer.Deserialize<T>(utf8, Options);

    public static object? Read(Type type, string text) => JsonSerializer.Deserialize(text, type, Options);
}
