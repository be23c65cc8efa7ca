namespace Quillmoor.Records;

/// <summary>What an installation keeps about its player between runs.</summary>
public interface IStoredAccount
{
    /// <summary>0 before there is an account.</summary>
    int UserID { get; }

    string ConnectionID { get; }

    /// <summary>The player's id at the device's games service; none while not signed in there.</summary>
    string? GamesServiceID { get; }

    void SaveLanguage(eLanguage language);
}
