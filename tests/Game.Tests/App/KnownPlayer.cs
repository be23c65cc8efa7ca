namespace Quillmoor.Game.Tests;

/// <summary>A games service at which the player is known.</summary>
internal sealed class KnownPlayer : IGamesService
{
    public bool IsThere => true;

    public string UserID => "games-7";

    public string UserName => "Rita";

    public void Authenticate(bool asks, Action<bool> callback) => callback(true);

    public void SignOut()
    {
    }
}
