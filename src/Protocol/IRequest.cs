namespace MessageStruct;

/// <summary>The record of a question to the server, whose answer is such a record.</summary>
public interface IRequest<TReply>
    where TReply : struct;
