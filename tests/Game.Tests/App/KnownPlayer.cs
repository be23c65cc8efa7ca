namespace Quillmoor.Game.Tests;

/// <summary>A games service that recognises the player.</summary>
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
