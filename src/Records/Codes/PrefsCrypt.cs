using System.Security.Cryptography;
using System.Text;

namespace Quillmoor.Records;

/// <summary>
/// Encrypts single fields of the stored settings. Password and salt are generated randomly for each installation and never leave it.
/// </summary>
public sealed class PrefsCrypt
{
    private readonly byte[] _key;
    private readonly byte[] _vector;

    public PrefsCrypt(string password, string salt)
    {
        var derived = Rfc2898DeriveBytes.Pbkdf2(password, Encoding.UTF8.GetBytes(salt), 1000, HashAlgorithmName.SHA1, 48);
        _key = derived[..32];
        _vector = derived[32..];
    }

    public string EncryptPrefs(string text)
    {
        using var aes = Aes.Create();
        aes.Key = _key;
        return Convert.ToBase64String(aes.EncryptCbc(Encoding.UTF8.GetBytes(text), _vector));
    }

    /// <exception cref="CryptographicException">The text was not enciphered here.</exception>
    public string DecryptPrefs(string text)
    {
        using var aes = Aes.Create();
        aes.Key = _key;
        try
        {
            return Encoding.UTF8.GetString(aes.DecryptCbc(Convert.FromBase64String(text), _vector));
        }
        catch (FormatException error)
        {
            throw new CryptographicException("The text can't be deciphered.", error);
        }
    }
}
