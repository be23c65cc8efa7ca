namespace Quillmoor.Server;

/// <summary>
/// Ends a call without any change. The client shows a text and returns to the title, so this is for requests that no honest client sends.
/// Only if time or another player may have changed something since the player looked, it is <see cref="eRefusal.NOT_NOW"/>: the game then
/// continues at home.
/// </summary>
public sealed class Refusal(eRefusal reason, string message) : Exception(message)
{
    public eRefusal Reason => reason;
}
