namespace Quillmoor.Game;

/// <summary>A service elsewhere at which players have accounts: where it is, and by what it knows the game.</summary>
public sealed class OutsideService
{
    public string ClientId { get; set; } = "";

    public string ClientSecret { get; set; } = "";

    /// <summary>Where players sign in: host and path without scheme.</summary>
    public string SignInHost { get; set; } = "";

    /// <summary>Where the game asks.</summary>
    public string ApiHost { get; set; } = "";

    /// <summary>Where accounts have their pages.</summary>
    public string PageHost { get; set; } = "";

    /// <summary>Where accounts have their pictures.</summary>
    public string PictureHost { get; set; } = "";

    /// <summary>Players can sign in.</summary>
    public bool IsThere => ClientId.Length > 0 && SignInHost.Length > 0 && ApiHost.Length > 0;

    /// <summary>Players can look at accounts.</summary>
    public bool HasPages => PageHost.Length > 0;

    /// <summary>
    /// Players' games fetch each other's pictures from nowhere else: whoever named a place of their own would learn who looks at them.
    /// </summary>
    public bool HasPicture(string address) =>
        PictureHost.Length > 0 && address.StartsWith($"https://{PictureHost}/", StringComparison.OrdinalIgnoreCase);

    /// <param name="place">Such as "channel/"; empty where accounts stand directly below the host.</param>
    /// <param name="account">Was chosen by somebody else, so it can't lead anywhere but to an account.</param>
    public string PageOf(string place, string account) => $"https://{PageHost}/{place}{Uri.EscapeDataString(account)}";
}
