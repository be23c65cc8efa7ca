using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>The data of an answer: members of the call's class, and of the player's state where the call updates it.</summary>
public sealed class Answer : Dictionary<string, object?>
{
    /// <summary>The same for everybody, so it travels packed instead of enciphered.</summary>
    public bool IsPublic { get; init; }

    public string Write() => JsonOverlay.Write(this);
}
