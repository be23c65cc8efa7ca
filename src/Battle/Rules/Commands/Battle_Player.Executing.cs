using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Carries out the commands of a tick, alike on every client.</summary>
public sealed partial class Battle_Player
{
    /// <summary>Far more than the cards of a battle bring; a flood of orders for units must not bring the battle to a halt.</summary>
    private const int MostUnits = 400;

    /// <summary>What a record inside a command may unpack to.</summary>
    private const int LongestRecord = 16 * 1024;

    /// <summary>Everything that came with this player's input, in its order. What is refused leaves it: a replay has no referee.</summary>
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

    /// <summary>Only the computer's side of a tag match lets somebody speak for it.</summary>
    private Battle_Player GetExecutor(SyncCommand command) =>
        !command.m_Flg ? this
        : GetOpponentTeam().GetTeamLeader() is { } boss && Context.SpeakerFor(boss) == this ? boss
        : null;

    private void Run(SyncCommand command)
    {
        var bringsUnits = command.m_Command is eSyncCommand.UNIT_ADD or eSyncCommand.UNIT_ADD_I;
        if (bringsUnits && m_BattleUnitList.Count + _addUnitList.Count >= MostUnits)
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

    /// <summary>Whoever falls takes no orders.</summary>
    private Battle_StageUnit FindStanding(int uniqNo) => GetBattleUnitFromUniqNo(uniqNo) is { IsFalling: false } unit ? unit : null;

    private static bool TryReadUnit(string text, out UNIT_INFO info) =>
        azSerializer.TryDeserialize(text, out info, LongestRecord) && info?.TakeParamFromTables() == true;

    /// <summary>A side decides about its own hit points only; a unit may suffer in place of a teammate's.</summary>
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
