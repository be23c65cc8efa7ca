using System.Diagnostics.CodeAnalysis;
using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Executes the commands of a tick, in the same way on every client.</summary>
public sealed partial class Battle_Player
{
    /// <summary>Far more than real battles need; a flood of commands for units must not stall the battle.</summary>
    private const int MostUnits = 400;

    /// <summary>Maximum size of a decompressed record inside a command.</summary>
    private const int LongestRecord = 16 * 1024;

    /// <summary>
    /// Runs all commands of this player's input in their order. Refused commands are removed from it, as a replay has no referee.
    /// </summary>
    public void RunCommands(List<SyncCommand> commands)
    {
        for (var i = 0; i < commands.Count; i++)
        {
            var command = commands[i];
            if (Context.Referee?.Allows(this, command) == false)
            {
                commands.RemoveAt(i--);
            }
            else if (SyncCommandLayout.IsWellFormed(command) && GetExecutor(command) is { } executor)
            {
                executor.Run(command);
            }
        }
    }

    /// <summary>Only the computer's side in a tag match accepts commands from another player.</summary>
    private Battle_Player? GetExecutor(SyncCommand command) =>
        !command.m_Flg ? this
        : GetOpponentTeam().m_PlayerList is [var boss, ..] && Context.SpeakerFor(boss) == this ? boss
        : null;

    private void Run(SyncCommand command)
    {
        var bringsUnits = command.m_Command is eSyncCommand.UNIT_ADD or eSyncCommand.UNIT_ADD_I;
        if (bringsUnits && (_playerTeam.IsBeaten || m_BattleUnitList.Count + _addUnitList.Count >= MostUnits))
        {
            return;
        }

        switch (command.m_Command)
        {
            case eSyncCommand.UNIT_ADD:
                if (TryReadUnit(command.Text(0), out var info))
                {
                    CmdPartyAddStageUnit(ReadOrder(info, command));
                }

                break;
            case eSyncCommand.UNIT_ADD_I:
                CmdPartyAddStageUnitNew(command);
                break;
            case eSyncCommand.UNIT_TAP:
                CmdUnitClick((TapType)command.Int(1), command.Int(0));
                break;
            case eSyncCommand.UNIT_DEL:
                GetBattleUnitFromUniqNo(command.Int(0))?.StartRemoval(command.Bool(1));
                break;
            case eSyncCommand.UNIT_SET_TARGET_POS:
                FindStanding(command.Int(0))?.StartMoveControl(command.Pos(1));
                break;
            case eSyncCommand.UNIT_SET_POSITION:
                FindStanding(command.Int(0))?.OutPosChangeDirect(command.Pos(1));
                break;
            case eSyncCommand.DEBUG:
                RunDebugCommand((eDebugCommand)command.Int(0));
                break;
            default:
                RunOnHitPoints(command);
                break;
        }
    }

    /// <summary>Falling units accept no orders.</summary>
    private Battle_StageUnit? FindStanding(int uniqNo) => GetBattleUnitFromUniqNo(uniqNo) is { IsFalling: false } unit ? unit : null;

    private static bool TryReadUnit(string? text, [NotNullWhen(true)] out UNIT_INFO? info) =>
        azSerializer.TryDeserialize(text, out info, LongestRecord) && info?.TakeParamFromTables() == true;

    /// <summary>A side only decides about its own hit points; a unit may take damage in place of a teammate's.</summary>
    private void RunOnHitPoints(SyncCommand command)
    {
        var unit = Context.GetFindPlayer(command.Int(0))?.GetBattleUnitFromUniqNo(command.Int(1));
        if (unit?.m_Player.GetMyTeam() != GetMyTeam() || (!Context.IsBattle && !Context.isUnitDebugMode))
        {
            return;
        }

        if (command.m_Command == eSyncCommand.UNIT_FORCEDAMAGE)
        {
            unit.SetForceDamage(command.Int(2), FlagsOf(command), force: false);
            return;
        }

        unit.SetHealSub(command.Int(2));
        if (command.m_Command == eSyncCommand.UNIT_FORCESIGAHEAL)
        {
            unit.m_Healer = null;
        }
    }

    private static HitFlags FlagsOf(SyncCommand command) =>
        (command.Bool(3) ? HitFlags.MessageView : 0)
        | (command.Bool(4) ? HitFlags.Suicide : 0)
        | (command.Bool(5) ? HitFlags.Up : 0)
        | (command.Bool(6) ? HitFlags.Flush : 0)
        | (command.Bool(7) ? HitFlags.Wake : 0);
}
