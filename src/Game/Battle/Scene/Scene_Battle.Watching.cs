using Quillmoor.Battle;

namespace Quillmoor.Game;

/// <content>Battles that the player doesn't fight: recorded ones, and those of others.</content>
public sealed partial class Scene_Battle
{
    /// <summary>A recorded battle plays here.</summary>
    public bool IsReplay => Plan.ReplayMode == ReplayMode.LOAD_REPLAY;

    /// <summary>Others fight, and the player looks on.</summary>
    public bool IsWatchGame => Plan.Record is not null && !IsReplay;

    /// <summary>Whose hand can be seen on a side: the player's own, and in a replay everybody's but that of bosses.</summary>
    public Battle_Player FindCardOwner(bool isNear) =>
        Context is null ? null
        : IsReplay && isNear ? m_DefTeam.m_PlayerList.Find(IsOneself) ?? m_DefTeam.GetTeamLeader()
        : IsReplay && Plan.TagMatch is null ? m_DefTeam.GetOpponentTeam().GetTeamLeader()
        : isNear ? m_MyPlayer
        : null;

    /// <summary>People in the room who don't fight. The computer's player has a number there, too, but is nobody.</summary>
    public int CountWatchers() => Context is null || Line is null
        ? 0
        : Line.RoomPlayers.Count(person => !Context.Players.Exists(player =>
            player.m_NetworkPlayerID == person.Id && Plan.Seats[player.m_PlayerNo].Type == eGameMode.HUMAN));

    private bool IsOneself(Battle_Player player) => Plan.Seats[player.m_PlayerNo].UserID == GameData.UserID;

    /// <summary>Plays the same replay again.</summary>
    public void SetReplayOneMore() => Leave(AppManager.eScene.Battle);
}
