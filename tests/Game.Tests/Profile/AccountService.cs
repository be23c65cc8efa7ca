using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Web;
using Microsoft.AspNetCore.Http;
using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

/// <summary>How a service reacts to the player.</summary>
public enum Mood
{
    Kind,

    /// <summary>The player denies access.</summary>
    Refuses,

    /// <summary>The browser never returns.</summary>
    Silent,

    /// <summary>Another program uses the port to which the browser should return.</summary>
    PortTaken,

    /// <summary>Returns errors instead of tokens.</summary>
    Broken,

    /// <summary>Returns invalid answers.</summary>
    Babbles,

    /// <summary>The account, channel or player doesn't exist.</summary>
    Empty,
}

/// <summary>All three outside services in one, and a browser in which the player allows everything immediately.</summary>
internal sealed class AccountService : IDisposable
{
    private const string Token = "token-of-the-player";

    private readonly LocalWeb _web = new();
    private readonly HttpClient _browser = new(new HttpClientHandler
    {
        AllowAutoRedirect = false,
        ServerCertificateCustomValidationCallback = HttpClientHandler.DangerousAcceptAnyServerCertificateValidator,
    });

    private string _challenge;

    /// <param name="home">Receives the deployment file.</param>
    public AccountService(string home)
    {
        _web.Deploy(home);
        _web.Answer = Answer;
        Web.Files = null;
        Util.OpenOutside = address => _ = Browse(address);
        var service = new OutsideService
        {
            ClientId = "game", ClientSecret = "secret", SignInHost = _web.Host, ApiHost = _web.Host, PageHost = _web.Host, PictureHost = _web.Host,
        };
        var deployment = Deployment.Current;
        (deployment.SocialService, deployment.VideoService, deployment.GamesService) = (service, service, service);
        deployment.SignInPort = FreePort.Find();
    }

    public Mood Mood { get; set; }

    /// <summary>The last page shown to the player.</summary>
    public string LastPage { get; private set; }

    /// <summary>How often the browser was opened.</summary>
    public int Questions { get; private set; }

    public void Dispose()
    {
        _browser.Dispose();
        _web.Dispose();
    }

    private async Task Browse(string address)
    {
        Questions++;
        if (Mood == Mood.Silent)
        {
            return;
        }

        // Another page calls first, with an answer that wasn't requested.
        using var stranger = await _browser.GetAsync($"http://127.0.0.1:{Deployment.Current.SignInPort}/?code=foreign&oauth_token=foreign&oauth_verifier=1");
        Assert.Equal(HttpStatusCode.NotFound, stranger.StatusCode);

        // Unlike browsers, this client doesn't follow redirects to plain HTTP by itself.
        using var question = await _browser.GetAsync(address);
        LastPage = await _browser.GetStringAsync(question.Headers.Location);
    }

    private Task Answer(HttpContext context)
    {
        var query = context.Request.Query;
        var path = context.Request.Path.Value;
        if (Mood == Mood.Broken && path is "/oauth/access_token" or "/oauth2/v4/token")
        {
            return LocalWeb.Error(context, 500);
        }

        if (Mood == Mood.Babbles && path is "/1.1/users/show.json" or "/oauth2/v4/token")
        {
            return context.Response.WriteAsync("{\"access_token\": [");
        }

        switch (path)
        {
            case "/oauth/request_token":
                CheckSignature(context, "");
                return context.Response.WriteAsync("oauth_token=asked&oauth_token_secret=hush&oauth_callback_confirmed=true");
            case "/oauth/authorize":
                return Return(context, Mood == Mood.Refuses ? "denied=asked" : "oauth_token=asked&oauth_verifier=yes");
            case "/oauth/access_token":
                CheckSignature(context, "hush");
                return context.Response.WriteAsync($"oauth_token={Token}&oauth_token_secret=whisper&screen_name=rita_moor");
            case "/1.1/users/show.json":
                CheckSignature(context, "whisper");
                return Mood == Mood.Empty
                    ? LocalWeb.Error(context, 404)
                    : context.Response.WriteAsync($"{{\"id_str\":\"77\",\"profile_image_url_https\":\"https:\\/\\/{_web.Host}\\/face_normal.png\"}}");
            case "/o/oauth2/v2/auth":
                _challenge = query["code_challenge"];
                return Return(context, (Mood == Mood.Refuses ? "error=access_denied" : "code=4%2Fabc&scope=all") + "&state=" + query["state"]);
            case "/oauth2/v4/token":
                var form = context.Request.Form;
                if (form["grant_type"] == "refresh_token")
                {
                    Assert.Equal("again secret", $"{form["refresh_token"]} {form["client_secret"]}");
                    return context.Response.WriteAsync($"{{\"access_token\":\"{Token}\"}}");
                }

                Assert.Equal("4/abc secret", $"{form["code"]} {form["client_secret"]}");
                Assert.Equal(_challenge, Convert.ToBase64String(SHA256.HashData(Encoding.ASCII.GetBytes(form["code_verifier"]))).TrimEnd('=').Replace('+', '-').Replace('/', '_'));
                return context.Response.WriteAsync($"{{\"access_token\":\"{Token}\",\"refresh_token\":\"again\",\"error\":\"\"}}");
            default:
                Assert.Equal("Bearer " + Token, context.Request.Headers.Authorization);
                return context.Response.WriteAsync(Mood == Mood.Empty ? "{\"items\":[]}"
                    : "{\"items\":[{\"id\":\"UC-first\",\"snippet\":{\"title\":\"Rita\"}},{\"id\":\"UC-second\"}],\"playerId\":\"g7\",\"displayName\":\"Rita\"}");
        }
    }

    private static Task Return(HttpContext context, string answer)
    {
        context.Response.Redirect(string.Create(CultureInfo.InvariantCulture, $"http://127.0.0.1:{Deployment.Current.SignInPort}/?{answer}"));
        return Task.CompletedTask;
    }

    /// <summary>Recomputes the request's signature from the shared secrets.</summary>
    private static void CheckSignature(HttpContext context, string tokenSecret)
    {
        var members = context.Request.Headers.Authorization.ToString()["OAuth ".Length..].Split(", ")
            .Select(member => member.Split('=', 2)).ToDictionary(member => member[0], member => HttpUtility.UrlDecode(member[1].Trim('"')));
        var given = members["oauth_signature"];
        members.Remove("oauth_signature");
        var signed = new RequestSignature("game", "secret", "", tokenSecret).Sign(
            context.Request.Method,
            $"https://{context.Request.Host}{context.Request.Path}",
            members.Select(member => (member.Key, member.Value)).Concat(context.Request.Query.Select(member => (member.Key, member.Value.ToString()))));
        Assert.Equal(signed, given);
    }
}
