namespace MessageStruct;

/// <summary>Fetches the mail list.</summary>
public struct C_To_S_1011 : IRequest<S_To_C_1011>;

public struct S_To_C_1011
{
    public int ret;
    public string? info;
    public List<MsgEmail>? email_list;
}

/// <summary>Reads, claims or removes one or all mails.</summary>
public struct C_To_S_1012 : IRequest<S_To_C_1012>
{
    public int email_id;

    /// <summary>1 claim one, 2 mark one read, 3 remove one, 4 remove all, 5 claim all.</summary>
    public int cat;
}

public struct S_To_C_1012
{
    public int ret;
    public string? info;
    public List<MsgEmail>? email_list;

    public override readonly string ToString() => $"S_To_C_1012 [ret={ret}, info={info}]";
}
