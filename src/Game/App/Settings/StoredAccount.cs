using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Gives the player's records access to the stored settings.</summary>
public sealed class StoredAccount : IStoredAccount
{
    public int UserID => AppPlayerPrefs.UserID;

    public string ConnectionID => AppPlayerPrefs.ConnectionID;

    public string? GamesServiceID => AppManager.SocialServices.LoggedIn ? AppManager.SocialServices.Service.UserID : null;

    public void SaveLanguage(eLanguage language)
    {
        AppPlayerPrefs.Language = language;
        AppPlayerPrefs.Data.m_Language = (int)language;
        AppPlayerPrefs.SaveData();
    }
}
