using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Quillmoor.Game;

/// <summary>Signs requests by OAuth 1.0a with HMAC-SHA1, which proves that the sender knows the secrets.</summary>
public sealed record RequestSignature(string Key, string Secret, string Token = "", string TokenSecret = "")
{
    /// <summary>The value of a request's Authorization header.</summary>
    /// <param name="query">All other parameters of the request, from its address or form.</param>
    /// <param name="own">Additional parameters of the protocol, such as the callback address.</param>
    public string Header(string method, string address, IEnumerable<(string Key, string Value)> query, params (string Key, string Value)[] own)
    {
        List<(string Key, string Value)> members =
        [
            ("oauth_consumer_key", Key),
            ("oauth_nonce", Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16))),
            ("oauth_signature_method", "HMAC-SHA1"),
            ("oauth_timestamp", DateTimeOffset.UtcNow.ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture)),
            ("oauth_version", "1.0"),
            .. own,
        ];
        if (Token.Length > 0)
        {
            members.Add(("oauth_token", Token));
        }

        members.Add(("oauth_signature", Sign(method, address, members.Concat(query))));
        return "OAuth " + string.Join(", ", members.Select(member => $"{Escape(member.Key)}=\"{Escape(member.Value)}\""));
    }

    public string Sign(string method, string address, IEnumerable<(string Key, string Value)> members)
    {
        var sorted = members.Select(member => (Key: Escape(member.Key), Value: Escape(member.Value)))
            .OrderBy(member => member.Key, StringComparer.Ordinal).ThenBy(member => member.Value, StringComparer.Ordinal)
            .Select(member => $"{member.Key}={member.Value}");
        var text = $"{method}&{Escape(address)}&{Escape(string.Join('&', sorted))}";
        return Convert.ToBase64String(HMACSHA1.HashData(
            Encoding.ASCII.GetBytes($"{Escape(Secret)}&{Escape(TokenSecret)}"), Encoding.ASCII.GetBytes(text)));
    }

    private static string Escape(string text) => Uri.EscapeDataString(text);
}
