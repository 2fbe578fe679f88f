namespace MessageStruct;

/// <summary>Finds the records of a message by its id, and the id by a record.</summary>
public static class MessageCatalogue
{
    /// <summary>The record of a request, or nothing for an id that no client sends.</summary>
    public static Type? Request(int id) => typeof(MessageCatalogue).Assembly.GetType($"MessageStruct.C_To_S_{id}");

    /// <summary>The record of a reply or a push, or nothing for an unknown id.</summary>
    public static Type? Reply(int id) => typeof(MessageCatalogue).Assembly.GetType($"MessageStruct.S_To_C_{id}");

    /// <summary>The id that a record's name ends with.</summary>
    public static int IdOf<TRecord>() => Id<TRecord>.Value;

    private static class Id<TRecord>
    {
        public static readonly int Value = int.Parse(typeof(TRecord).Name.AsSpan(typeof(TRecord).Name.LastIndexOf('_') + 1));
    }
}
