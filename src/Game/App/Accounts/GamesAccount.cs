using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The player's account at a games service. Nothing of it is kept when the game ends.</summary>
public sealed class GamesAccount : IGamesService
{
    public bool IsThere => Deployment.Current.GamesService.IsThere;

    public string UserID { get; private set; }

    public string UserName { get; private set; }

    public void Authenticate(bool asks, Action<bool> callback)
    {
        if (UserID is not null || !asks || !IsThere)
        {
            callback(UserID is not null);
            return;
        }

        AppManager.Instance.Run(SignIn(callback));
    }

    public void SignOut() => (UserID, UserName) = (null, null);

    private IEnumerator SignIn(Action<bool> callback)
    {
        using var signIn = new CodeSignIn(Deployment.Current.GamesService, "games");
        yield return signIn.Run();
        if (signIn.Fault is null)
        {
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
