namespace Quillmoor.Game;

/// <summary>What a platform offers to know its players by.</summary>
public interface IGamesService
{
    /// <summary>Whether players can sign in at all.</summary>
    bool IsThere { get; }

    /// <summary>None while nobody is signed in.</summary>
    string UserID { get; }

    string UserName { get; }

    /// <param name="asks">May show the player a question.</param>
    void Authenticate(bool asks, Action<bool> callback);

    void SignOut();
}
