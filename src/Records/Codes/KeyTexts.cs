namespace Quillmoor.Records;

/// <summary>
/// The secret texts that client and server share. They belong to a deployment, not to the program:
/// both sides read them from their settings.
/// </summary>
public sealed record KeyTexts(string RequestKey, string RequestVector, string ResponseKey, string ResponseVector, string PrivateKey)
{
    // A record prints its members, and these must not end up in a log.
    public override string ToString() => nameof(KeyTexts);
}
