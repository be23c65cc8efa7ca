namespace Quillmoor.Server;

/// <summary>Ends a call without any change. The client shows a text and returns to the title.</summary>
public sealed class Refusal(eRefusal reason, string message) : Exception(message)
{
    public eRefusal Reason => reason;
}
