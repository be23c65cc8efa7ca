namespace Quillmoor.Battle;

/// <summary>Position of the computer's king: forward against few opponents, back and moving from side to side against many.</summary>
public sealed partial class Battle_Player
{
    private const float ForwardStation = 1.5f;
    private const float BackStation = 3.5f;
    private const int FewOpponents = 3;
    private const float SideStep = 1.6f;
    private const float SideStepBlur = 0.1f;

    private void AIKingMove()
    {
        if (Context.IsTutorial || !_hasAIPutUnit || (Context.m_KingMoveFirstMoveFlg && m_PlayerNo == Context.LocalPlayerNo)
            || (Context.m_TagMatchBattle && Context.GetDispTime() <= Context.GetBossKingMoveTime())
            || m_BattleUnitList.FindLast(unit => unit.IsKing) is not { m_MoveControlExecFlag: false } king)
        {
            return;
        }

        var target = ChooseStation(king.m_Pos);
        var time = ReactionTime(0);
        _aiTasks.Add(new AI_TASK(time, eAITask.MOVE, BlurredPosition(target), king.m_UniqNo, m_RefreshPosFlg: false));
    }

    private Vec2 ChooseStation(Vec2 king)
    {
        var side = GetFieldSide() == Records.eFieldSide.FRONT ? -1 : 1;
        var isForward = GetOpponentTeam().GetBattleUnitList().Length <= FewOpponents;
        var station = side * (isForward ? ForwardStation : BackStation);
        if (!BattleMath.feq(king.Y, station))
        {
            return new Vec2(king.X, station);
        }

        var mood = m_AIRandom.rand_f32_clamp(0, 1);
        if (isForward && mood < 0.5f * m_AILevel)
        {
            AIUnitPut();
        }
        else if (!isForward || mood < 2 * m_AILevel)
        {
            return FartherSide(king, station);
        }

        return new Vec2(king.X, side * BackStation);
    }

    private Vec2 FartherSide(Vec2 king, float station)
    {
        var blur1 = m_AIRandom.rand_f32_clamp(-SideStepBlur, SideStepBlur);
        var blur2 = m_AIRandom.rand_f32_clamp(-SideStepBlur, SideStepBlur);
        var left = new Vec2(-SideStep + blur1, station + blur1);
        var right = new Vec2(SideStep + blur2, station + blur2);
        return Vec2.Distance(left, king) > Vec2.Distance(right, king) ? left : right;
    }
}
