namespace Quillmoor.Game;

/// <summary>A platform's service for identifying players.</summary>
public interface IGamesService
{
    /// <summary>Whether the service is available.</summary>
    bool IsThere { get; }

    /// <summary>Null while nobody is signed in.</summary>
    string? UserID { get; }

    string? UserName { get; }

    /// <param name="asks">Whether the player may be asked.</param>
    void Authenticate(bool asks, Action<bool> callback);

    void SignOut();
}
