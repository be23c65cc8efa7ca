using System.Security.Cryptography;
using System.Text;
using Org.BouncyCastle.Crypto.Engines;
using Org.BouncyCastle.Crypto.Modes;
using Org.BouncyCastle.Crypto.Parameters;

namespace Quillmoor.Records;

/// <summary>Rijndael with 256-bit blocks (which AES doesn't have), in CBC mode, with zero padding.</summary>
public sealed class WideRijndael(string key, string vector)
{
    private const int BlockLength = 32;

    private readonly ParametersWithIV _parameters = new(new KeyParameter(Encoding.UTF8.GetBytes(key)), Encoding.UTF8.GetBytes(vector));

    public byte[] Encrypt(byte[] plain)
    {
        var padded = new byte[(plain.Length + BlockLength - 1) / BlockLength * BlockLength];
        plain.CopyTo(padded, 0);
        return Process(padded, forEncryption: true);
    }

    /// <summary>Returns whole blocks, including the zero padding.</summary>
    public byte[] Decrypt(byte[] cipher)
    {
        if (cipher.Length % BlockLength != 0)
        {
            throw new CryptographicException($"A cipher text of {cipher.Length} bytes doesn't consist of whole blocks.");
        }

        return Process(cipher, forEncryption: false);
    }

    private byte[] Process(byte[] input, bool forEncryption)
    {
        var cipher = new CbcBlockCipher(new RijndaelEngine(BlockLength * 8));
        cipher.Init(forEncryption, _parameters);
        var output = new byte[input.Length];
        for (var at = 0; at < input.Length; at += BlockLength)
        {
            cipher.ProcessBlock(input, at, output, at);
        }

        return output;
    }
}
