namespace Quillmoor.Records;

/// <summary>The envelope of an encrypted answer.</summary>
public sealed class JSON_OUTPUT
{
    public string digest = "";

    /// <summary>The answer, encrypted by <see cref="AppCrypt.EncryptJson"/>.</summary>
    public string assignOutput = "";
}
