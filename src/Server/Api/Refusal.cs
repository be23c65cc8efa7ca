namespace Quillmoor.Server;

/// <summary>
/// Ends a call without any change. The client shows a text and returns to the title, so this is for what no honest game sends. Only what
/// time or somebody else may have changed since the player looked is <see cref="eRefusal.NOT_NOW"/>: there the game goes on at home.
/// </summary>
public sealed class Refusal(eRefusal reason, string message) : Exception(message)
{
    public eRefusal Reason => reason;
}
