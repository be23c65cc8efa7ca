namespace Quillmoor.Battle;

/// <summary>The computer's decisions, and their execution when their time has come.</summary>
public sealed partial class Battle_Player
{
    private readonly List<AI_TASK> _aiTasks = [];

    /// <summary>A character in a story announces a card, which is played at this position.</summary>
    public void AIStoryPutRequest(int unitID, Vec2 pos)
    {
        var place = m_BattleDeck.FindLastIndex(card => card.ID == unitID);
        if (place >= 0)
        {
            _aiTasks.Add(new AI_TASK(0, eAITask.PUT, pos, place, m_RefreshPosFlg: true));
        }
    }

    /// <summary>False if there was nothing to wait for.</summary>
    private bool AITaskExec()
    {
        var count = _aiTasks.Count;
        var waiting = 0;
        for (var i = 0; i < count; i++)
        {
            var task = _aiTasks[i] with { m_Time = _aiTasks[i].m_Time - Measure.FixedDeltaTime };
            if (task.m_Time > 0)
            {
                _aiTasks[waiting++] = task;
            }
            else if (task.m_Task == eAITask.MOVE)
            {
                RunMove(task);
            }
            else
            {
                RunPut(task);
            }
        }

        _aiTasks.RemoveRange(waiting, count - waiting);
        return count > 0;
    }

    private void RunMove(AI_TASK task)
    {
        if (GetBattleUnitFromUniqNo(task.m_ID) is { } unit)
        {
            var size = unit.m_CurrentUnitParam.m_CollisionSize;
            SyncSetTargetPos(unit, Context.OnStageMyFieldLocalPosCalc(GetFieldSide(), task.m_Pos, size));
        }
    }

    private void RunPut(AI_TASK task)
    {
        var card = m_BattleDeck[task.m_ID];

        // Since the decision, the player may have spent the action power, or played this card, so that another one took its place.
        if (!IsDragDeckUnit && (!IsHuman || m_ActionPower >= card.ParamCalc.m_Cost))
        {
            var isNearKing = task.m_RefreshPosFlg || !card.IsSkillUnit;
            SetStageUnit(card, isNearKing ? GetKingPutLimitPos(task.m_Pos, GetKingOrPost()) : task.m_Pos);
        }
    }
}
