namespace Quillmoor.Records;

/// <summary>
/// The secrets shared by client and server. They belong to a deployment, not to the program: both sides read them from their settings.
/// </summary>
public sealed record KeyTexts(string RequestKey, string RequestVector, string ResponseKey, string ResponseVector, string PrivateKey)
{
    // A record prints its members by default, and these must not end up in a log.
    public override string ToString() => nameof(KeyTexts);
}
