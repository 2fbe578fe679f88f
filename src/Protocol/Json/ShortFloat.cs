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
        Span<byte> text = stackalloc byte[32];
        if (!value.TryFormat(text, out var length, "G7", CultureInfo.InvariantCulture) || !float.IsFinite(value))
        {
            throw new JsonException($"JSON has no number {value}.");
        }
        if (text[..length].Contains((byte)'E'))
        {
            // This form has an exponent from eight places on, the usual one only from sixteen.
            double.Parse(text[..length], CultureInfo.InvariantCulture).TryFormat(text, out length, "R", CultureInfo.InvariantCulture);
        }
        if (!text[..length].ContainsAny((byte)'.', (byte)'E'))
        {
            ".0"u8.CopyTo(text[length..]);
            length += 2;
        }
        writer.WriteRawValue(text[..length], skipInputValidation: true);
    }
}
