using System.Collections;
using System.Security.Cryptography;
using System.Text;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Signs in by OAuth 2.0: the player allows it in the browser, which brings a code, and the code is exchanged for an access token. The
/// token stays here, and in memory only; with what renews it, nobody has to be asked again.
/// </summary>
/// <param name="right">What the game asks to see, by the last part of its address.</param>
public sealed class CodeSignIn(OutsideService service, string right) : IDisposable
{
    private readonly BrowserQuestion _question = new();
    private string _token = "";

    /// <summary>Why it came to nothing; none after a success.</summary>
    public string Fault { get; private set; }

    /// <summary>Signs in again at another time; none when the service gives no such thing.</summary>
    public string Renewal { get; private set; } = "";

    public IEnumerator Renew(string renewal)
    {
        Renewal = renewal;
        return Exchange(new("refresh_token", renewal), new("grant_type", "refresh_token"));
    }

    public IEnumerator Run()
    {
        // Whoever else knows the port can't slip in an answer without the first, nor use the code without the second.
        var (state, verifier) = (Secret(), Secret());
        yield return _question.Ask(
            $"https://{service.SignInHost}/o/oauth2/v2/auth?response_type=code&client_id={service.ClientId}"
            + $"&redirect_uri={_question.ReturnAddress}&scope=https://{service.ApiHost}/auth/{right}&access_type=offline"
            + $"&state={state}&code_challenge={Base64(SHA256.HashData(Encoding.ASCII.GetBytes(verifier)))}&code_challenge_method=S256",
            answer => answer["state"] == state);
        if (_question.Answer?["code"] is not { Length: > 0 } code)
        {
            Fault = _question.Answer?["error"] ?? "no answer";
            yield break;
        }

        yield return Exchange(
            new("code", code), new("redirect_uri", _question.ReturnAddress), new("grant_type", "authorization_code"), new("access_type", "offline"),
            new("code_verifier", verifier));
    }

    /// <summary>Asks the service something in the player's name.</summary>
    public WebTransfer Get(string path) => Web.Get($"https://{service.ApiHost}/{path}", ServiceAnswer.Longest, "Bearer " + _token);

    public void Dispose() => _question.Dispose();

    private IEnumerator Exchange(params KeyValuePair<string, string>[] grant)
    {
        var exchange = Web.PostForm(
            $"https://{service.ApiHost}/oauth2/v4/token",
            [new("client_id", service.ClientId), new("client_secret", service.ClientSecret), .. grant],
            ServiceAnswer.Longest);
        yield return Wait.Until(() => exchange.IsDone);
        var answer = new ServiceAnswer(exchange);
        _token = answer["access_token"];
        Renewal = answer["refresh_token"] is { Length: > 0 } renewal ? renewal : Renewal;
        Fault = answer.Fault ?? (IsToken(_token) ? null : "no token");
    }

    /// <summary>Anything else couldn't stand in a request.</summary>
    private static bool IsToken(string text) => text.Length > 0 && text.All(letter => letter is > ' ' and < '\x7f');

    private static string Secret() => Base64(RandomNumberGenerator.GetBytes(32));

    private static string Base64(byte[] bytes) => Convert.ToBase64String(bytes).TrimEnd('=').Replace('+', '-').Replace('/', '_');
}
