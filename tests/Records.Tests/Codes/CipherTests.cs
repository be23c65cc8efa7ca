using System.Security.Cryptography;
using System.Text;

namespace Quillmoor.Records.Tests;

public class CipherTests
{
    private static readonly AppCrypt Crypt = new(new KeyTexts("request-key", "request-iv", "response-key", "response-iv", "private"));

    [Fact]
    public void Ciphers_match_the_fixed_vectors()
    {
        const string body = "mod=List&id=7&name=キング";
        const string answer = """{"assignStatus":{}}""";
        const string request = "Y54jCUYfHc3YzyNTjGQg%2Bc7rLQ9pV0oarSnCzTg8uxw%3D";
        const string response = "6lkQ%2FS2mbCjgawBCARWbnaXjl7jYZB9DMOSqowxyq3w%3D";

        Assert.Equal(request, Crypt.EncryptPsw(body));
        Assert.Equal(body, Crypt.DecryptPsw(request));
        Assert.Equal(response, Crypt.EncryptJson(answer));
        Assert.Equal(answer, Crypt.DecryptJson(response));
    }

    [Fact]
    public void Digests_and_one_time_keys_match_the_fixed_vectors()
    {
        Assert.Equal("4AB48605335A2A1C21526122941C8478", Crypt.GetDigest("List"));
        Assert.Equal("F00F5BF662235F60", Crypt.GetOTK(3));
        Assert.Equal(Crypt.GetOTK(3), Crypt.GetOTK(5));
        Assert.NotEqual(Crypt.GetOTK(3), Crypt.GetOTK(6));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(32, 32)]
    [InlineData(33, 64)]
    public void Zeros_pad_only_incomplete_blocks(int length, int expected)
    {
        var text = new string('a', length);
        var cipher = Crypt.EncryptPsw(text);
        Assert.Equal(expected, Convert.FromBase64String(Uri.UnescapeDataString(cipher)).Length);
        Assert.Equal(text, Crypt.DecryptPsw(cipher));
    }

    [Fact]
    public void Compressed_answers_are_decompressed()
    {
        var answer = string.Concat(Enumerable.Repeat("報酬 ", 500));
        var vectors = new WideRijndael(AppCrypt.GetMd5Hash("response-key"), AppCrypt.GetMd5Hash("response-iv"));
        var cipher = vectors.Encrypt(Packing.Gzip(Encoding.UTF8.GetBytes(answer)));
        Assert.Equal(answer, Crypt.DecryptJson(Uri.EscapeDataString(Convert.ToBase64String(cipher))));
    }

    [Theory]
    [InlineData("not base64!")]
    [InlineData("YWJj")]
    public void Decrypting_an_invalid_text_throws(string text)
    {
        Assert.Throws<CryptographicException>(() => Crypt.DecryptPsw(text));
        Assert.ThrowsAny<CryptographicException>(() => new PrefsCrypt("password", "salt-text").DecryptPrefs(text));
    }

    [Fact]
    public void Settings_fields_match_the_fixed_vector()
    {
        var crypt = new PrefsCrypt("password", "salt-text");
        Assert.Equal("0CA0xzLbAnkbi7UjcJ7fEQ==", crypt.EncryptPrefs("接続12345"));
        Assert.Equal("接続12345", crypt.DecryptPrefs("0CA0xzLbAnkbi7UjcJ7fEQ=="));
        Assert.ThrowsAny<CryptographicException>(() => new PrefsCrypt("password", "other-salt").DecryptPrefs("0CA0xzLbAnkbi7UjcJ7fEQ=="));
    }

    [Fact]
    public void Key_texts_hide_their_values()
    {
        Assert.DoesNotContain("secret", new KeyTexts("secret", "secret", "secret", "secret", "secret").ToString());
    }
}
