using System.Collections;
using System.Collections.Specialized;
using System.Web;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The player's account at the micro-blogging service: signs in and reads the account's data. The access token is kept only in memory,
/// until the game ends.
/// </summary>
public sealed partial class TwitterAPI : Component
{
    private const int LongestName = 50;
    private const int LongestAddress = 200;

    private static readonly (string, string)[] Nothing = [];

    private RequestSignature? _access;

    private static OutsideService Service => Deployment.Current.SocialService;

    private static RequestSignature Game => new(Service.ClientId, Service.ClientSecret);

    /// <summary>The name of the account; empty when not signed in.</summary>
    public string ScreenName { get; private set; } = "";

    public string Id { get; private set; } = "";

    /// <summary>Keeps the current sign-in only if it belongs to the current player's linked account.</summary>
    public void Init()
    {
        if (AppManager.UserData.m_T_USER_SNS.m_URL_Twitter != ScreenName)
        {
            Logout();
        }
    }

    /// <param name="then">Always called in the end, with whether the player has signed in and the account was found.</param>
    public void Login(Action<bool> then)
    {
        Logout();
        AppManager.Instance.RunMasked(SignIn(then));
    }

    public void Logout() => (_access, ScreenName, Id) = (null, "", "");

    /// <summary>Uses the account's current picture as the player's.</summary>
    public void GetTwitterIcon()
    {
        if (_access is not null)
        {
            Run(LookUp(_ => { }));
        }
    }

    /// <summary>Adds the linked account to a call to the game's server.</summary>
    public void AddAccess(SERVER_TASK_SNS call) => call.SetAccessToken(_access!.Token, _access.TokenSecret, Id);

    private IEnumerator SignIn(Action<bool> then)
    {
        using var question = new BrowserQuestion();
        var asked = Post("oauth/request_token", Game, ("oauth_callback", question.ReturnAddress));
        yield return Wait.Until(() => asked.IsDone);
        var request = ReadForm(asked);
        if (request["oauth_token"] is not { Length: > 0 } token)
        {
            then(false);
            yield break;
        }

        yield return question.Ask(
            $"https://{Service.SignInHost}/oauth/authorize?oauth_token={Uri.EscapeDataString(token)}",
            answer => answer["oauth_token"] == token || answer["denied"] == token);
        if (question.Answer?["oauth_verifier"] is not { Length: > 0 } verifier)
        {
            then(false);
            yield break;
        }

        var allowed = Game with { Token = token, TokenSecret = request["oauth_token_secret"] ?? "" };
        var exchange = Post("oauth/access_token", allowed, ("oauth_verifier", verifier));
        yield return Wait.Until(() => exchange.IsDone);
        var access = ReadForm(exchange);
        if (access["oauth_token"] is not { Length: > 0 } own || access["screen_name"] is not { Length: > 0 and <= LongestName } name)
        {
            then(false);
            yield break;
        }

        _access = Game with { Token = own, TokenSecret = access["oauth_token_secret"] ?? "" };
        ScreenName = name;
        yield return LookUp(then);
    }

    private IEnumerator LookUp(Action<bool> then) => Show(_access!, ScreenName, answer =>
    {
        if (answer.Fault is null)
        {
            Id = answer["id_str"];
            TakePicture(answer["profile_image_url_https"]);
        }

        then(answer.Fault is null);
    });

    private static IEnumerator Show(RequestSignature access, string name, Action<ServiceAnswer> then)
    {
        var address = $"https://{Service.ApiHost}/1.1/users/show.json";
        var header = access.Header("GET", address, [("screen_name", name)]);
        var account = Web.GetOutside($"{address}?screen_name={Uri.EscapeDataString(name)}", ServiceAnswer.Longest, header);
        yield return Wait.Until(() => account.IsDone);
        then(new ServiceAnswer(account));
    }

    private static void TakePicture(string address)
    {
        if (address.Length <= LongestAddress && Service.HasPicture(address))
        {
            AppManager.UserData.SendTwitterURLIcon(address.Replace("_normal", "_bigger"));
        }
    }

    private static WebTransfer Post(string path, RequestSignature signature, (string, string) member)
    {
        var address = $"https://{Service.ApiHost}/{path}";
        return Web.PostOutside(address, [], ServiceAnswer.Longest, signature.Header("POST", address, Nothing, member));
    }

    /// <summary>Empty when the service refused or wasn't available.</summary>
    private static NameValueCollection ReadForm(WebTransfer transfer) => HttpUtility.ParseQueryString(transfer.IsSuccess ? transfer.Text : "");
}
