using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// The player's account at a games service. The refresh token is stored, so that the player is signed in at the next start.
/// </summary>
public sealed class GamesAccount : IGamesService
{
    public bool IsThere => Deployment.Current.GamesService.IsThere;

    public string UserID { get; private set; }

    public string UserName { get; private set; }

    public void Authenticate(bool asks, Action<bool> callback)
    {
        if (UserID is not null || !IsThere || (!asks && AppPlayerPrefs.GamesSignIn.Length == 0))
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

    private static void Keep(string renewal)
    {
        AppPlayerPrefs.GamesSignIn = renewal;
        AppPlayerPrefs.SaveData();
    }

    private IEnumerator SignIn(bool asks, Action<bool> callback)
    {
        using var signIn = new CodeSignIn(Deployment.Current.GamesService, "games");
        yield return asks ? signIn.Run() : signIn.Renew(AppPlayerPrefs.GamesSignIn);
        if (signIn.Fault is null)
        {
            Keep(signIn.Renewal);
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
