using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A recorded battle from one player's side: the viewer's if they took part, otherwise the room owner's.</summary>
/// <param name="Second">The opponent, or the partner in a cooperative battle; may be null.</param>
/// <param name="Result">The result for the first player.</param>
public sealed record RecordedBattle(PLAYER_DATA? First, PLAYER_DATA? Second, GameData.eBattleResult Result)
{
    /// <param name="userID">The viewer's id.</param>
    public static RecordedBattle Of(BATTLE_RECORD record, int userID)
    {
        var players = record.m_PLAYER_LIST;
        var first = Find(userID) ?? Find(OwnerOf(record.m_LOG_RESULT.m_RoomName)) ?? players.FirstOrDefault();
        var second = Array.Find(players, player => player != first && IsPartner(player) == record.m_IsCooperation);
        var result = (GameData.eBattleResult)record.m_LOG_RESULT.m_Result;
        return new RecordedBattle(first, second, IsPartner(Find(record.m_LOG_RESULT.m_UserID)) ? result : BattleOutcome.Mirrored(result));

        PLAYER_DATA? Find(int id) => Array.Find(players, player => player.m_T_USER_PROFILE.m_UserID == id);

        bool IsPartner(PLAYER_DATA? player) => player?.m_LOG.m_TeamID == first?.m_LOG.m_TeamID;
    }

    /// <summary>Room names consist of their creation time and their owner's id; returns 0 for other names.</summary>
    public static int OwnerOf(string room) => Util.IntTryParseDef(room.Split('_').ElementAtOrDefault(1), 0);
}
