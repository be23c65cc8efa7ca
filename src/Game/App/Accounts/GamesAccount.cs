using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// The player's account at a games service. The refresh token is stored, so that the player is signed in at the next start.
/// </summary>
public sealed class GamesAccount : IGamesService
{
    public bool IsThere => Service.IsThere;

    public string? UserID { get; private set; }

    public string? UserName { get; private set; }

    private static OutsideService Service => Deployment.Current.GamesService;

    /// <summary>
    /// The stored refresh token, only for the service that gave it: whoever passes on an invitation may have written another one into it.
    /// </summary>
    private static string Renewal => AppPlayerPrefs.GamesSignIn.Split(' ', 2) is [var host, var token] && host == Service.ApiHost ? token : "";

    public void Authenticate(bool asks, Action<bool> callback)
    {
        if (UserID is not null || !IsThere || (!asks && Renewal.Length == 0))
        {
            callback(UserID is not null);
            return;
        }

        if (asks)
        {
            AppManager.Instance.RunMasked(SignIn(asks, callback));
        }
        else
        {
            AppManager.Instance.Run(SignIn(asks, callback));
        }
    }

    public void SignOut()
    {
        (UserID, UserName) = (null, null);
        Keep("");
    }

    private static void Keep(string signIn)
    {
        AppPlayerPrefs.GamesSignIn = signIn;
        AppPlayerPrefs.SaveData();
    }

    private IEnumerator SignIn(bool asks, Action<bool> callback)
    {
        using var signIn = new CodeSignIn(Service, "games");
        yield return asks ? signIn.Run() : signIn.Renew(Renewal);
        if (signIn.Fault is null)
        {
            Keep($"{Service.ApiHost} {signIn.Renewal}");
            var player = signIn.Get("games/v1/players/me");
            yield return Wait.Until(() => player.IsDone);
            var answer = new ServiceAnswer(player);
            if (answer["playerId"] is { Length: > 0 } id)
            {
                (UserID, UserName) = (id, answer["displayName"]);
            }
        }

        callback(UserID is not null);
    }
}
