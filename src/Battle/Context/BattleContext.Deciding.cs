using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// Which client decides for which player. All clients compute the same hits and heals, but only the one that creates a player's input turns
/// them into commands. Nothing else in a battle may depend on which player is local.
/// </summary>
public sealed partial class BattleContext
{
    /// <summary>Number of the local player; -1 without one, as in a replay.</summary>
    public int LocalPlayerNo { get; set; } = -1;

    /// <summary>Whether this client is a spectator; then the players' clients decide everything.</summary>
    public bool IsWatching { get; set; }

    /// <summary>Set when the other clients no longer respond; their inputs are then created here.</summary>
    public bool IsOpponentTimeOut { get; set; }

    /// <summary>Whether the computer plays for the local player.</summary>
    public bool IsAutoBattle { get; set; }

    /// <summary>Whether computer players are active. In shared battles they always are: every client computes the same ones.</summary>
    public bool IsAIExec { get => field || IsShared; set; } = AppGlobalParam.m_AIExec;

    /// <summary>Off until the tutorial has explained healing; until then the computer taps no units.</summary>
    public bool m_TutorialHealExecFlg { get; set; } = true;

    /// <summary>The same for guarding.</summary>
    public bool m_TutorialGuardExecFlg { get; set; } = true;

    /// <summary>Whether units from cards can be tapped at first; off while the tutorial explains other things.</summary>
    public bool m_AddUnitTapExecFlg { get; set; } = true;

    /// <summary>Keeps the local player's king in place.</summary>
    public bool m_KingMoveFirstMoveFlg { get; set; }

    /// <summary>Set while a character speaks in a story battle; the computer waits.</summary>
    public bool IsSerifExec { get; set; }

    /// <summary>Whether the computer sends chat stamps.</summary>
    public bool HasChatStamps { get; set; }

    /// <summary>Whether this client creates the player's input, so that commands queued here are sent.</summary>
    public bool DecidesFor(Battle_Player player)
    {
        if (IsWatching || Settings.ReplayMode == ReplayMode.LOAD_REPLAY)
        {
            return false;
        }

        var speaker = SpeakerFor(player);
        return speaker.m_PlayerNo == LocalPlayerNo || speaker.m_PlayerType == eGameMode.CPU || IsOpponentTimeOut || isUnitDebugMode;
    }

    /// <summary>Whether another player has a client of their own, or had one when the battle was recorded.</summary>
    public bool IsShared => Players.Exists(player => player.IsHuman && !DecidesFor(player));

    /// <summary>
    /// The player whose input carries this player's commands. The bosses of a tag match have no input; the first human player still in the
    /// battle sends theirs.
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

        return FrontTeam.m_PlayerList[0];
    }

    /// <summary>Whether the computer chooses this player's cards and taps here.</summary>
    public bool IsDrivenByComputer(Battle_Player player) =>
        player.m_PlayerType == eGameMode.CPU || (IsAutoBattle && player.m_PlayerNo == LocalPlayerNo);
}
