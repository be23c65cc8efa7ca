using System.Security.Cryptography;
using System.Text;

namespace Quillmoor.Server;

/// <summary>Texts that nobody can guess.</summary>
public static class Secret
{
    // Without letters that look like others.
    private const string CodeLetters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    /// <summary>Short enough to be copied by hand.</summary>
    public static string NewCode() => RandomNumberGenerator.GetString(CodeLetters, 8);

    public static string New() => RandomNumberGenerator.GetHexString(32);

    /// <summary>Compares without telling by its time how much was right.</summary>
    public static bool IsSame(string secret, string expected) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(expected));

    /// <summary>Enough to recognise a secret, not to learn it.</summary>
    public static string TraceOf(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));
}
