namespace Quillmoor.Records;

/// <summary>The player data that an installation stores between runs.</summary>
public interface IStoredAccount
{
    /// <summary>0 without an account.</summary>
    int UserID { get; }

    string ConnectionID { get; }

    /// <summary>The player's id at the device's games service; null while not signed in.</summary>
    string? GamesServiceID { get; }

    void SaveLanguage(eLanguage language);
}
