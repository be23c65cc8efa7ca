namespace Quillmoor.Game;

/// <content>Checks an account that was linked earlier.</content>
public sealed partial class TwitterAPI
{
    /// <summary>Whether an earlier access token is still valid.</summary>
    public void CheckAccessToken(string screenName, string token, string tokenSecret, Action<bool> then) =>
        Run(Show(Game with { Token = token, TokenSecret = tokenSecret }, screenName, answer => then(answer.Fault is null)));
}
