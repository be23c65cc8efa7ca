using System.Collections;
using System.Security.Cryptography;
using System.Text;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Signs in by OAuth 2.0: the player allows access in the browser, which returns a code to exchange for an access token. The token is kept
/// only in memory; the refresh token allows signing in again without asking.
/// </summary>
/// <param name="right">The last part of the address of the requested scope.</param>
public sealed class CodeSignIn(OutsideService service, string right) : IDisposable
{
    private readonly BrowserQuestion _question = new();
    private string _token = "";

    /// <summary>Why the sign-in failed; null after a success.</summary>
    public string? Fault { get; private set; }

    /// <summary>The refresh token for signing in again; empty when the service gives none.</summary>
    public string Renewal { get; private set; } = "";

    public IEnumerator Renew(string renewal)
    {
        Renewal = renewal;
        return Exchange(new("refresh_token", renewal), new("grant_type", "refresh_token"));
    }

    public IEnumerator Run()
    {
        // The state prevents other programs from injecting an answer through the port, the verifier from using the code.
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

    /// <summary>Sends a request to the service on the player's behalf.</summary>
    public WebTransfer Get(string path) => Web.GetOutside($"https://{service.ApiHost}/{path}", ServiceAnswer.Longest, "Bearer " + _token);

    public void Dispose() => _question.Dispose();

    private IEnumerator Exchange(params KeyValuePair<string, string>[] grant)
    {
        var exchange = Web.PostOutside(
            $"https://{service.ApiHost}/oauth2/v4/token",
            [new("client_id", service.ClientId), new("client_secret", service.ClientSecret), .. grant],
            ServiceAnswer.Longest);
        yield return Wait.Until(() => exchange.IsDone);
        var answer = new ServiceAnswer(exchange);
        _token = answer["access_token"];
        Renewal = answer["refresh_token"] is { Length: > 0 } renewal ? renewal : Renewal;
        Fault = answer.Fault ?? (IsToken(_token) ? null : "no token");
    }

    /// <summary>Other characters would be invalid in a request header.</summary>
    private static bool IsToken(string text) => text.Length > 0 && text.All(letter => letter is > ' ' and < '\x7f');

    private static string Secret() => Base64(RandomNumberGenerator.GetBytes(32));

    private static string Base64(byte[] bytes) => Convert.ToBase64String(bytes).TrimEnd('=').Replace('+', '-').Replace('/', '_');
}
