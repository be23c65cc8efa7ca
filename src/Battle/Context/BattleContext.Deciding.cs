using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// Which client decides for whom. Everybody computes the same hits and heals, but one client alone turns them into commands: the one
/// that makes the player's input. Nothing else in a battle may depend on who is at this client.
/// </summary>
public sealed partial class BattleContext
{
    /// <summary>The player at this client; -1 when nobody plays here, as in a replay.</summary>
    public int LocalPlayerNo { get; set; } = -1;

    /// <summary>This client only watches; the players' clients decide everything.</summary>
    public bool IsWatching { get; set; }

    /// <summary>The others have fallen silent, and their inputs are made here.</summary>
    public bool IsOpponentTimeOut { get; set; }

    /// <summary>The computer plays for the local player.</summary>
    public bool IsAutoBattle { get; set; }

    /// <summary>The computer's players decide something at this client.</summary>
    public bool IsAIExec { get; set; } = AppGlobalParam.m_AIExec;

    /// <summary>Off until the tutorial has shown how to heal; before that the computer taps nobody.</summary>
    public bool m_TutorialHealExecFlg { get; set; } = true;

    /// <summary>The same for guards.</summary>
    public bool m_TutorialGuardExecFlg { get; set; } = true;

    /// <summary>What units from cards start with; off while the tutorial explains other things than tapping.</summary>
    public bool m_AddUnitTapExecFlg { get; set; } = true;

    /// <summary>The local player's king stays where it is.</summary>
    public bool m_KingMoveFirstMoveFlg { get; set; }

    /// <summary>Somebody speaks in a story battle, and the computer waits.</summary>
    public bool IsSerifExec { get; set; }

    /// <summary>The computer greets, boasts and complains.</summary>
    public bool HasChatStamps { get; set; }

    /// <summary>This client makes the player's input, so commands queued for the player here do travel.</summary>
    public bool DecidesFor(Battle_Player player)
    {
        if (IsWatching || Settings.ReplayMode == ReplayMode.LOAD_REPLAY)
        {
            return false;
        }

        var speaker = SpeakerFor(player);
        return speaker.m_PlayerNo == LocalPlayerNo || speaker.m_PlayerType == eGameMode.CPU || IsOpponentTimeOut || isUnitDebugMode;
    }

    /// <summary>Somebody else plays at a client of their own, or did when the battle was recorded.</summary>
    public bool IsShared => Players.Exists(player => player.IsHuman && !DecidesFor(player));

    /// <summary>
    /// Whose input carries the player's commands. The bosses of a tag match have none of their own: the first of the people who is still
    /// there brings theirs.
    /// </summary>
    internal Battle_Player SpeakerFor(Battle_Player player)
    {
        if (!m_TagMatchBattle || player.GetFieldSide() == eFieldSide.FRONT)
        {
            return player;
        }

        foreach (var partner in FrontTeam.m_PlayerList)
        {
            if (partner.IsHuman)
            {
                return partner;
            }
        }

        return FrontTeam.GetTeamLeader();
    }

    /// <summary>The computer chooses this player's cards and taps here.</summary>
    public bool IsDrivenByComputer(Battle_Player player) =>
        player.m_PlayerType == eGameMode.CPU || (IsAutoBattle && player.m_PlayerNo == LocalPlayerNo);
}
