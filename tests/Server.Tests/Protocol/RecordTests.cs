/*
 * Checks that messages keep their content as JSON. Reflection collects the message types by name
 * prefix, Filled builds a populated sample of each, and MessageJson writes and reads it, so a new
 * message is covered without a new test. The other tests fix what samples cannot show: the
 * metadata made at build time, the text of floats, and how absent, null and unknown keys are read.
 */
using System.Collections;
using System.Reflection;
using System.Text.Json.Nodes;
using MessageStruct;

namespace Server.Tests;

public class RecordTests
{
    private static readonly Type[] _messages = [.. typeof(MessageCatalogue).Assembly.GetTypes()
        .Where(static type => type.Name.StartsWith("C_To_S_") || type.Name.StartsWith("S_To_C_"))];

    [Fact]
    public void Every_message_survives_the_line_with_all_its_fields()
    {
        Assert.NotEmpty(_messages);
        foreach (var type in _messages)
        {
            // The seed starts again for each type but runs on through its nested values, so two
            // swapped number or text fields cannot pass unnoticed.
            var seed = 0;
            var sent = Filled(type, ref seed);
            var text = MessageJson.Write(sent);

            var received = MessageJson.Read(type, text)!;

            Assert.Equal(text, MessageJson.Write(received));
            // Compares order as well as names: keys must come in the order in which reflection
            // lists the fields.
            Assert.Equal(type.GetFields().Select(field => field.Name), JsonNode.Parse(text)!.AsObject().Select(pair => pair.Key));
            Assert.Equivalent(sent, received, strict: true);
        }
    }

    /// <summary>Else its first use waits for reflection.</summary>
    [Fact]
    public void Every_message_has_a_line_in_MessageContext()
    {
        // Asks the first resolver alone. Through the whole chain a later resolver could supply the
        // type and hide a missing entry.
        var madeAtBuildTime = MessageJson.Options.TypeInfoResolverChain[0];
        Assert.DoesNotContain(_messages, type => madeAtBuildTime.GetTypeInfo(type, MessageJson.Options) is null);
    }

    /// <summary>
    /// At most seven significant digits are kept, so 16777216 becomes 16777220.0. The error of 4 is
    /// within the tolerance of about 16.8, a millionth of the value. Whole numbers keep a ".0"
    /// unless written with an exponent.
    /// </summary>
    [Theory]
    [InlineData(0.1f, "0.1")]
    [InlineData(1f / 3, "0.3333333")]
    [InlineData(3f, "3.0")]
    [InlineData(-2.5f, "-2.5")]
    [InlineData(16777216f, "16777220.0")]
    [InlineData(1e20f, "1E+20")]
    public void Floats_are_short(float value, string text)
    {
        Assert.Equal($"[{text}]", MessageJson.Write(new List<float> { value }));
        Assert.Equal(double.Parse(text), MessageJson.Read<List<float>>($"[{text}]")![0], 1e-6 * Math.Abs(value));
    }

    [Fact]
    public void Missing_keys_and_nulls_leave_fields_empty_and_unknown_keys_are_skipped()
    {
        var reply = MessageJson.Read<S_To_C_1002>(
            """{"ret":1,"later":[{}],"user":{"user_id":7,"stage_info":null,"item":[{"tid":12005,"num":3}],"name":"\u7267"}}""");

        var user = reply.user!.Value;
        Assert.Equal((1, 7, "牧"), (reply.ret, user.user_id, user.name));
        Assert.Null(reply.info);
        Assert.Null(user.resource_stage_progress);
        // A null for a field that cannot be null leaves its default, here stage 0, while old1
        // below can hold the null itself.
        Assert.Equal(0, user.stage_info.stage);
        Assert.Equal(3, Assert.Single(user.item!).num);
        Assert.Null(MessageJson.Read<S_To_C_2001>("""{"change":[{"cat":2,"old1":null,"new1":5}]}""").change![0].old1);
        Assert.Equal("{}", MessageJson.Write(new C_To_S_1040()));
    }

    /// <summary>Gives every field, at any depth, a value of its own.</summary>
    private static object Filled(Type type, ref int seed)
    {
        // Unwraps nullable types so that they too get a value; a null left here would not test the
        // field.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string))
        {
            return $"text \"{++seed}\" 草";
        }
        if (type == typeof(bool))
        {
            return true;
        }
        if (type.IsPrimitive)
        {
            // A quarter is exact in binary, so the float survives its short text. ChangeType
            // throws if the seed outgrows a narrow type, such as 256 for a byte.
            return type == typeof(float) ? ++seed + 0.25f : Convert.ChangeType(++seed, type);
        }
        if (type.IsArray)
        {
            var array = Array.CreateInstance(type.GetElementType()!, 2);
            array.SetValue(Filled(type.GetElementType()!, ref seed), 0);
            array.SetValue(Filled(type.GetElementType()!, ref seed), 1);
            return array;
        }
        // Structs are boxed here and must stay so: SetValue below changes the box, whereas
        // unboxing first would fill a copy. A type that contains itself would recurse without end.
        var made = Activator.CreateInstance(type)!;
        if (made is IDictionary map)
        {
            map.Add("key", Filled(type.GetGenericArguments()[1], ref seed));
        }
        else if (made is IList list)
        {
            list.Add(Filled(type.GetGenericArguments()[0], ref seed));
        }
        else
        {
            foreach (var field in type.GetFields(BindingFlags.Public | BindingFlags.Instance))
            {
                field.SetValue(made, Filled(field.FieldType, ref seed));
            }
        }
        return made;
    }
}
