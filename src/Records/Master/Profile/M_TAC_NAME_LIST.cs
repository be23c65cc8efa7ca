namespace Quillmoor.Records;

public sealed class M_TAC_NAME_LIST() : MasterList<M_TAC_NAME>("M_TAC_NAME")
{
    private const int DeveloperTitle = 1;
    private const int ComputerTitle = 2;

    public static M_TAC_NAME_LIST Instance { get; } = new();

    public M_TAC_NAME? FindID(int titleID) => GetList().Find(title => title.m_TacNameID == titleID);

    /// <summary>The name of a title that <see cref="ShownID"/> has chosen.</summary>
    public string NameOf(int titleID) => FindID(titleID)?.GetName() ?? "---";

    public string FindName(int titleID, T_USER_PROFILE profile, int arenaRankID) =>
        FindName(profile.m_UserID, titleID, profile.m_DeveloperID, profile.m_StatusFlag, 0, arenaRankID);

    public string FindName(int userID, int titleID, int developerID, uint statusFlag, int emblem, int arenaRankID) =>
        NameOf(ShownID(userID, titleID, developerID, statusFlag, arenaRankID));

    /// <summary>
    /// The title shown for a player. Developers have a special one unless bit 0 of their status is set; so do computer players, who have
    /// low user ids, in the first rank.
    /// </summary>
    public static int ShownID(int userID, int titleID, int developerID, uint statusFlag, int arenaRankID) =>
        developerID > 0 && (statusFlag & 1) == 0 ? DeveloperTitle
        : arenaRankID == 1 && userID < AccountID.FirstPerson ? ComputerTitle
        : titleID;
}
