/*
 * Turns a JSON null into default(T) for struct fields that name this converter in an attribute.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace MessageStruct;

/// <summary>Reads an absent nested record as an empty one.</summary>
internal sealed class NullAsDefault<T> : JsonConverter<T> where T : struct
{
    public override bool HandleNull => true;

    /// <summary>
    /// The options must not hold this converter, or the inner call would come back here without
    /// end.
    /// </summary>
    public override T Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        reader.TokenType == JsonTokenType.Null ? default : JsonSerializer.Deserialize<T>(ref reader, options);

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, value, options);
}
