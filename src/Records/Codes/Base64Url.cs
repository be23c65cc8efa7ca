using System.Text;
using Coder = System.Buffers.Text.Base64Url;

namespace Quillmoor.Records;

/// <summary>Bytes and texts in the URL-safe base64 alphabet, without padding.</summary>
public static class Base64Url
{
    public static string Encode(byte[] arg)
    {
        ArgumentNullException.ThrowIfNull(arg);
        return Coder.EncodeToString(arg);
    }

    public static string StrEncode(string text) => Encode(Encoding.UTF8.GetBytes(text));

    /// <exception cref="FormatException">The text isn't base64url.</exception>
    public static byte[] Decode(string text) => Coder.DecodeFromChars(text);

    /// <inheritdoc cref="Decode"/>
    public static string StrDecode(string text) => Encoding.UTF8.GetString(Decode(text));
}
