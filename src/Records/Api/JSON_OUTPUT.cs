namespace Quillmoor.Records;

/// <summary>The outer form of an enciphered answer.</summary>
public sealed class JSON_OUTPUT
{
    public string digest = "";

    /// <summary>The answer as <see cref="AppCrypt.EncryptJson"/> makes it.</summary>
    public string assignOutput = "";
}
