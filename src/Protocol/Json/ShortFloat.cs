using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace MessageStruct;

/// <summary>Writes floats with at most seven digits and always as a fraction: 0.1, 3.0.</summary>
internal sealed class ShortFloat : JsonConverter<float>
{
    public override float Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        (float)reader.GetDouble();

    public override void Write(Utf8JsonWriter writer, float value, JsonSerializerOptions options)
    {
        var shortened = double.Parse(value.ToString("G7", CultureInfo.InvariantCulture), CultureInfo.InvariantCulture);
        var text = shortened.ToString("R", CultureInfo.InvariantCulture);
        writer.WriteRawValue(text.AsSpan().ContainsAny('.', 'E') ? text : text + ".0");
    }
}
