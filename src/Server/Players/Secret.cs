using System.Security.Cryptography;
using System.Text;

namespace Quillmoor.Server;

/// <summary>Creates and compares secret texts.</summary>
public static class Secret
{
    // Without letters that are easily confused.
    private const string CodeLetters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    /// <summary>Short enough to be copied by hand.</summary>
    public static string NewCode() => RandomNumberGenerator.GetString(CodeLetters, 8);

    public static string New() => RandomNumberGenerator.GetHexString(32);

    /// <summary>Compares in constant time, so that the duration reveals nothing.</summary>
    public static bool IsSame(string secret, string expected) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(expected));

    /// <summary>A hash that identifies a secret without revealing it.</summary>
    public static string TraceOf(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));
}
