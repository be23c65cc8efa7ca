using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Carries out the commands of a tick, alike on every client.</summary>
public sealed partial class Battle_Player
{
    /// <summary>Everything that came with this player's input, in its order.</summary>
    public void RunCommands(List<SyncCommand> commands)
    {
        foreach (var command in commands)
        {
            if (SyncCommandLayout.IsWellFormed(command))
            {
                var executor = command.m_Flg ? GetOpponentTeam().GetTeamLeader() : this;
                executor?.Run(command);
            }
        }
    }

    /// <summary>Creates one unit at once. Called inside a tick, or before the first one.</summary>
    public Battle_StageUnit CmdAddStageUnit(
        UNIT_INFO info, Vec2 pos, bool effect, bool se, float hpPer, int hopCount, bool tapExec, EXT_CREATE_INFO ext)
    {
        var unit = new Battle_StageUnit(Context);
        Context.World.AddObject(unit);
        unit.Setup(this, info, pos, effect, se, hpPer, hopCount, tapExec);
        if (ext != null)
        {
            unit.ExtExec(ext);
        }

        return unit;
    }

    /// <summary>Creates all units of a card and returns the card's own.</summary>
    public Battle_StageUnit CmdPartyAddStageUnit(
        UNIT_INFO info, Vec2 pos, bool effect, float hpPer, int hopCount, bool tapExec, EXT_CREATE_INFO ext) =>
        throw new NotImplementedException();

    private void Run(SyncCommand command)
    {
        switch (command.m_Command)
        {
            case eSyncCommand.UNIT_ADD:
                if (azSerializer.TryDeserialize<UNIT_INFO>(command.Text(0), out var info) && info != null)
                {
                    CmdPartyAddStageUnit(
                        info, command.Pos(1), command.Bool(2), command.Float(4), command.Int(5), command.Bool(6), ExtOf(command));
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
                GetBattleUnitFromUniqNo(command.Int(0))?.StartMoveControl(command.Pos(1));
                break;
            case eSyncCommand.UNIT_SET_POSITION:
                GetBattleUnitFromUniqNo(command.Int(0))?.OutPosChangeDirect(command.Pos(1));
                break;
            default:
                RunOnHitPoints(command);
                break;
        }
    }

    private void RunOnHitPoints(SyncCommand command)
    {
        var unit = Context.GetFindPlayer(command.Int(0))?.GetBattleUnitFromUniqNo(command.Int(1));
        if (unit == null || (!Context.IsBattle && !Context.isUnitDebugMode))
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
            unit.m_HealTargetFlg = false;
        }
    }

    private static HitFlags FlagsOf(SyncCommand command) =>
        (command.Bool(3) ? HitFlags.MessageView : 0)
        | (command.Bool(4) ? HitFlags.Suicide : 0)
        | (command.Bool(5) ? HitFlags.Up : 0)
        | (command.Bool(6) ? HitFlags.Flush : 0)
        | (command.Bool(7) ? HitFlags.Wake : 0);

    private static EXT_CREATE_INFO ExtOf(SyncCommand command) =>
        azSerializer.TryDeserialize<EXT_CREATE_INFO>(command.Text(7), out var ext) ? ext : null;

    private void CmdPartyAddStageUnitNew(SyncCommand command) => throw new NotImplementedException();

    partial void AddStageUnitFromList();
}
