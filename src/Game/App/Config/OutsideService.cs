namespace Quillmoor.Game;

/// <summary>An external service at which players have accounts: its addresses, and the game's credentials.</summary>
public sealed class OutsideService
{
    public string ClientId { get; set; } = "";

    public string ClientSecret { get; set; } = "";

    /// <summary>Host and path of the sign-in page, without scheme.</summary>
    public string SignInHost { get; set; } = "";

    /// <summary>Host of the API.</summary>
    public string ApiHost { get; set; } = "";

    /// <summary>Host of the accounts' pages.</summary>
    public string PageHost { get; set; } = "";

    /// <summary>Host of the accounts' pictures.</summary>
    public string PictureHost { get; set; } = "";

    /// <summary>Whether players can sign in.</summary>
    public bool IsThere => ClientId.Length > 0 && SignInHost.Length > 0 && ApiHost.Length > 0;

    /// <summary>Whether players can open accounts' pages.</summary>
    public bool HasPages => PageHost.Length > 0;

    /// <summary>
    /// Whether a picture is on the service's own host. Games load other players' pictures only from there, since other hosts could track
    /// them.
    /// </summary>
    public bool HasPicture(string address) =>
        PictureHost.Length > 0 && address.StartsWith($"https://{PictureHost}/", StringComparison.OrdinalIgnoreCase);

    /// <param name="place">Such as "channel/"; empty when accounts are directly below the host.</param>
    /// <param name="account">Escaped, because another player chose it and it must not lead anywhere but to an account.</param>
    public string PageOf(string place, string account) => $"https://{PageHost}/{place}{Uri.EscapeDataString(account)}";
}
