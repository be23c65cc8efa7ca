namespace Quillmoor.Game;

/// <summary>The player's linked account at the micro-blogging service.</summary>
public interface ITwitterAPI
{
    /// <summary>Takes up the sign-in of an account that was linked earlier.</summary>
    void Init();

    /// <summary>Looks up the account's picture.</summary>
    void GetTwitterIcon();
}

/// <summary>Desktops bring no sign-in of that service.</summary>
public sealed class NoTwitterAPI : ITwitterAPI
{
    public void Init()
    {
    }

    public void GetTwitterIcon()
    {
    }
}
