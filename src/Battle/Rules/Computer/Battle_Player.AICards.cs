using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Which card the computer plays, and against which unit.</summary>
public sealed partial class Battle_Player
{
    private const float WeakFirstAttackPower = 9;

    private int _nextTargetID = -1;
    private Battle_StageUnit? _nextTargetUnit;
    private float _firstAttackWaitTime;

    /// <summary>The card that the computer is about to play.</summary>
    public UNIT_INFO? AISelectedCard { get; private set; }

    private void AIUnitPut()
    {
        if (IsDragDeckUnit || IsDeckSelected || HandCount == 0 || GetNearUnit() is not { } target)
        {
            return;
        }

        if (target == _nextTargetUnit)
        {
            if (m_ActionPower >= CostOf(_nextTargetID))
            {
                AIUnitPutExec(_nextTargetID, target);
                _nextTargetID = -1;
                _nextTargetUnit = null;
            }
        }
        else if (target.IsSpecialUnit)
        {
            FirstAttack(target);
        }
        else
        {
            CounterAttack(target);
        }
    }

    /// <summary>The opponent closest to the side's first king or boss.</summary>
    private Battle_StageUnit? GetNearUnit()
    {
        Battle_StageUnit? anchor = null;
        foreach (var unit in GetMyTeam().GetBattleUnitList())
        {
            if (unit.IsKing || unit.IsBoss)
            {
                anchor = unit;
                break;
            }
        }

        if (anchor == null)
        {
            return null;
        }

        Battle_StageUnit? nearest = null;
        var best = float.MaxValue;
        foreach (var unit in GetOpponentTeam().GetBattleUnitList())
        {
            var distance = Vec2.Distance(unit.m_Pos, anchor.m_Pos);
            if (distance < best)
            {
                best = distance;
                nearest = unit;
            }
        }

        return nearest;
    }

    /// <summary>Attacks while no opponent threatens the king.</summary>
    private void FirstAttack(Battle_StageUnit target)
    {
        if (IsWeak)
        {
            if (m_ActionPower < WeakFirstAttackPower)
            {
                return;
            }

            // Decreases per decision, not per tick: after skipping one attack, the computer skips none for a long time.
            if (_firstAttackWaitTime > 0)
            {
                _firstAttackWaitTime -= Measure.FixedDeltaTime;
            }
            else if (CheckFieldUnitNum(2))
            {
                _firstAttackWaitTime = m_AIRandom.rand_f32_clamp(2, 4);
                return;
            }
        }

        if ((!IsStrong && !CanPayEveryCard()) || CheckDuelAttack(target))
        {
            return;
        }

        var slot = 0;
        for (var i = 1; i < HandCount; i++)
        {
            slot = FeatureOf(i) < FeatureOf(slot) ? i : slot;
        }

        AIUnitPutExec(slot, target);
    }

    private void CounterAttack(Battle_StageUnit target)
    {
        if (IsFacedByStronger(target))
        {
            FirstAttack(target);
        }
        else if (!IsWeak)
        {
            AIUnitPutExec(BestCardAgainst(target), target);
        }
        else if (!CheckFieldUnitNum(2))
        {
            AIUnitPutExec(m_AIRandom.rand_s32(HandCount), target);
        }
    }

    private bool IsFacedByStronger(Battle_StageUnit target)
    {
        foreach (var unit in GetMyTeam().GetBattleUnitList())
        {
            if (unit.m_TargetUnit == target && unit.GetHPPer() > target.GetHPPer())
            {
                return true;
            }
        }

        return false;
    }

    private int BestCardAgainst(Battle_StageUnit target)
    {
        var slot = 0;
        var best = float.MinValue;
        for (var i = 0; i < HandCount; i++)
        {
            var rate = M_COMPATIBILITY_DICT.Instance.GetTapFeatureCompatibilityRate(
                (int)FeatureOf(i), (int)target.m_CurrentUnitParam.m_Feature);
            if (rate > best)
            {
                best = rate;
                slot = i;
            }
        }

        return slot;
    }

    /// <summary>Plays a unit for the front, and plans a shooter behind it.</summary>
    private bool CheckDuelAttack(Battle_StageUnit target)
    {
        if (IsWeak || m_AIRandom.rand_f32() < (IsStrong ? 0.2f : 0.5f))
        {
            return false;
        }

        Span<int> front = stackalloc int[c_SelectDeckSlot];
        Span<int> behind = stackalloc int[c_SelectDeckSlot];
        var frontCount = 0;
        var behindCount = 0;
        for (var i = 0; i < HandCount; i++)
        {
            switch (FeatureOf(i))
            {
                case FeatureType.SHORT_RANGE or FeatureType.DEFENSE when CostOf(i) < m_ActionPower:
                    front[frontCount++] = i;
                    break;
                case FeatureType.LONG_RANGE or FeatureType.FLOATING:
                    behind[behindCount++] = i;
                    break;
            }
        }

        if (frontCount == 0 || behindCount == 0)
        {
            return false;
        }

        AIUnitPutExec(front[m_AIRandom.rand_s32(frontCount)], target);
        _nextTargetID = behind[m_AIRandom.rand_s32(behindCount)];
        _nextTargetUnit = target;
        return true;
    }

    /// <summary>Whether the player has at least this many kinds of units on the field, without towers.</summary>
    private bool CheckFieldUnitNum(int count)
    {
        var kinds = 0;
        for (var i = 0; i < m_BattleUnitList.Count && kinds < count; i++)
        {
            var unit = m_BattleUnitList[i];
            var first = m_BattleUnitList.FindIndex(other => other.m_CurrentUnitParam.m_UnitID == unit.m_CurrentUnitParam.m_UnitID);
            kinds += first == i && !unit.IsSpecialUnit ? 1 : 0;
        }

        return kinds >= count;
    }

    private void AIUnitPutExec(int place, Battle_StageUnit target)
    {
        var card = m_BattleDeck[place];
        if (m_ActionPower < card.ParamCalc.m_Cost)
        {
            return;
        }

        _hasAIPutUnit = true;
        if (!card.IsSkillUnit)
        {
            var pos = GetPutPosition(target, card.ParamCalc.m_MoveType == MoveType.SKY);
            AddPutTask(place, pos, nearKing: true);
            return;
        }

        var isHeal = card.ParamCalc.m_SkillType is SkillType.ITEM_HEAL_A or SkillType.ITEM_HEAL_B;
        var units = (isHeal ? GetMyTeam() : GetOpponentTeam()).GetBattleUnitList();
        if (units.Length > 0)
        {
            AddPutTask(place, units[m_AIRandom.rand_s32(units.Length)].m_Pos, nearKing: false);
        }
    }

    private void AddPutTask(int place, Vec2 pos, bool nearKing)
    {
        m_UnitPutEndFlg = false;
        AISelectedCard = m_BattleDeck[place];
        var time = ReactionTime(0);
        _aiTasks.Add(new AI_TASK(time, eAITask.PUT, BlurredPosition(pos), place, nearKing));
    }

    private bool CanPayEveryCard() => m_BattleDeck.TrueForAll(card => m_ActionPower >= card.ParamCalc.m_Cost);

    private int CostOf(int place) => m_BattleDeck[place].ParamCalc.m_Cost;

    private FeatureType FeatureOf(int place) => m_BattleDeck[place].ParamCalc.m_Feature;
}
