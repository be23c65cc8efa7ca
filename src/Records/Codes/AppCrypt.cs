using System.Globalization;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Quillmoor.Records;

/// <summary>Encryption and digests of the messages between client and server, for both sides. Thread-safe.</summary>
public sealed class AppCrypt(KeyTexts keys)
{
    /// <summary>Number of consecutive frames that share a one-time key.</summary>
    public const int FramesOfKey = 3;

    private const int ShortestPacked = 1000;

    private readonly WideRijndael _request = new(GetMd5Hash(keys.RequestKey), GetMd5Hash(keys.RequestVector));
    private readonly WideRijndael _response = new(GetMd5Hash(keys.ResponseKey), GetMd5Hash(keys.ResponseVector));

    /// <summary>32 upper-case hexadecimal characters.</summary>
    public static string GetMd5Hash(string text) => Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    public string GetDigest(string text) => GetMd5Hash(text + keys.PrivateKey);

    /// <summary>The one-time key of a request.</summary>
    public string GetOTK(int frameCount) =>
        GetMd5Hash((frameCount / FramesOfKey).ToString(CultureInfo.InvariantCulture) + keys.PrivateKey)[16..];

    public string EncryptPsw(string text) => Encrypt(_request, text);

    /// <summary>Requests are never compressed: a few bytes from an attacker could expand to all of the server's memory.</summary>
    /// <exception cref="CryptographicException">The text isn't a cipher text.</exception>
    public string DecryptPsw(string text) => Read(Decrypt(_request, text));

    /// <summary>Long texts are compressed first, which is much faster than encrypting all of them.</summary>
    public string EncryptJson(string text) => text.Length < ShortestPacked
        ? Encrypt(_response, text)
        : Encrypt(_response, Packing.Gzip(Encoding.UTF8.GetBytes(text), CompressionLevel.Fastest));

    /// <exception cref="CryptographicException">The text isn't a cipher text.</exception>
    public string DecryptJson(string text)
    {
        try
        {
            // Zero padding can't be told from zeros at the end of a gzip member, but gzip ignores everything after the member.
            var bytes = Decrypt(_response, text);
            return Packing.IsGzip(bytes) ? Encoding.UTF8.GetString(Packing.Gunzip(bytes)) : Read(bytes);
        }
        catch (InvalidDataException error)
        {
            throw new CryptographicException("The text can't be unpacked.", error);
        }
    }

    private static string Encrypt(WideRijndael cipher, string text) => Encrypt(cipher, Encoding.UTF8.GetBytes(text));

    private static string Encrypt(WideRijndael cipher, byte[] bytes) => Uri.EscapeDataString(Convert.ToBase64String(cipher.Encrypt(bytes)));

    private static byte[] Decrypt(WideRijndael cipher, string text)
    {
        try
        {
            return cipher.Decrypt(Convert.FromBase64String(Uri.UnescapeDataString(text)));
        }
        catch (FormatException error)
        {
            throw new CryptographicException("The text can't be deciphered.", error);
        }
    }

    /// <summary>Reads the text without the zero padding of the last block.</summary>
    private static string Read(byte[] bytes) => Encoding.UTF8.GetString(bytes.AsSpan().TrimEnd((byte)0));
}
