namespace Quillmoor.Records;

/// <content>Battles that count for nothing.</content>
public sealed partial class SERVER_TASK_BATTLE_RESULT
{
    public bool Request_Free(int rank, int opponentID, string followedIDs, T_USER_PROFILE? computerProfile) =>
        Request_Arena(rank, opponentID, followedIDs, computerProfile);
}
