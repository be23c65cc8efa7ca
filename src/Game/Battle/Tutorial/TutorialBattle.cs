using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The lesson of a tutorial battle. It runs the commands of its script in the battle's ticks, and waits while the player has to read or
/// act. No other client shares this battle, so it changes players and units directly. Units are identified by their order of appearance.
/// </summary>
public sealed partial class TutorialBattle(Scene_Battle scene, M_TUTORIAL_BATTLE_STAGE stage, TutorialMask2D mask)
{
    /// <summary>Ticks until the effects of an order are visible.</summary>
    private const int TicksToHappen = 5;

    /// <summary>Within this many ticks, the units of a card are on the field.</summary>
    private const int TicksToAppear = 20;

    private int _scriptCounter;
    private int _scriptWaitCounter;

    /// <summary>Ticks for which the units of the last card may still be on their way.</summary>
    private int _appearing;

    /// <summary>Whether the row has already waited for its units, which may still be on their way.</summary>
    private bool _isRestarted;

    private static AppAudio Audio => AppManager.Audio;

    private BattleContext Context => scene.Context;

    private Event_Battle_Guide Guide => scene.m_Event_Battle_Guide;

    private Battle_PlayerDeck Hand => scene.m_PlayerDeck;

    private Battle_Player Player => Leader((int)eFieldSide.FRONT);

    private Battle_Player Computer => Leader((int)eFieldSide.BACK);

    /// <summary>Called in every tick.</summary>
    public void TutorialUpdate()
    {
        TutorialMaskUpdate();
        _appearing = Math.Max(0, _appearing - 1);
        if (_scriptWaitCounter > 0)
        {
            _scriptWaitCounter--;
        }
        else if (!IsWaiting())
        {
            TutorialScriptUpdate();
        }
    }

    /// <summary>Enables or disables all of the player's cards and auto battle.</summary>
    public void SetDeckAllSelect(bool on)
    {
        Hand.SetDeckAllSelect(on);
        Util.SetBtnEnable(scene.m_Controls.m_AutoBattleBtn.Node, on);
    }

    public void SetUnitAllSelect(bool on) => Player.m_BattleUnitList.ForEach(unit => unit.m_TapReactionFlg = on);

    /// <summary>Kills the opposing king, so that the player wins.</summary>
    public void TutorialKingKill()
    {
        foreach (var king in Computer.m_BattleUnitList.Where(unit => unit.IsKing).ToArray())
        {
            king.m_KingBarrierCount = 0;
            king.Kill();
        }
    }

    /// <summary>Releases everything that the lesson has stopped.</summary>
    public void ReleaseAll()
    {
        foreach (var player in Context.Players)
        {
            player.m_MoveStop = player.m_AttackStop = player.m_CostStop = false;
        }

        Context.m_TimePause = false;
    }

    /// <summary>Runs all commands up to the next one that waits.</summary>
    private void TutorialScriptUpdate()
    {
        while (_scriptCounter < stage.Script.Length)
        {
            var row = stage.Script[_scriptCounter];
            if (IsAboutComingUnit(row))
            {
                return;
            }

            if (row.m_eCommand == eTutorialCommand.TAP_ON && !_isRestarted)
            {
                _isRestarted = true;
                _scriptWaitCounter = TicksToHappen;
                return;
            }

            _isRestarted = false;
            _scriptCounter++;
            if (Wait(row))
            {
                _scriptWaitCounter += TicksToHappen;
                return;
            }

            Allow(row);
            Direct(row);
            Veil(row);
        }
    }

    private bool IsAboutComingUnit(TutorialScript row) =>
        _appearing > 0 && row.TargetUniqNo > 0 && (row.Side < 0 || Find(row.Side, row.TargetUniqNo).Count == 0);

    /// <summary>Commands that change what players may do.</summary>
    private void Allow(TutorialScript row)
    {
        switch (row.m_eCommand)
        {
            case eTutorialCommand.PUT_TAP_OK or eTutorialCommand.PUT_TAP_NG:
                Context.m_AddUnitTapExecFlg = row.m_eCommand == eTutorialCommand.PUT_TAP_OK;
                break;
            case eTutorialCommand.TIME_START or eTutorialCommand.TIME_STOP:
                Context.m_TimePause = row.m_eCommand == eTutorialCommand.TIME_STOP;
                break;
            case eTutorialCommand.COST_START or eTutorialCommand.COST_STOP:
                Context.Players.ForEach(player => player.m_CostStop = row.m_eCommand == eTutorialCommand.COST_STOP);
                break;
            case eTutorialCommand.AUTO_AI_START or eTutorialCommand.AUTO_AI_STOP:
                Context.FrontTeam.m_PlayerList.ForEach(player => player.m_AIStop = row.m_eCommand == eTutorialCommand.AUTO_AI_STOP);
                break;
            case eTutorialCommand.AI_STOP:
                Context.Players.ForEach(player => player.m_AIStop = true);
                break;
            case eTutorialCommand.MOVE_START or eTutorialCommand.MOVE_STOP:
                Context.Players.ForEach(player => player.m_MoveStop = row.m_eCommand == eTutorialCommand.MOVE_STOP);
                break;
            case eTutorialCommand.ATTACK_START or eTutorialCommand.ATTACK_STOP:
                Context.Players.ForEach(player => player.m_AttackStop = row.m_eCommand == eTutorialCommand.ATTACK_STOP);
                break;
            case eTutorialCommand.UNIT_ATTACK_START or eTutorialCommand.UNIT_ATTACK_STOP:
                Find(row.Side, row.TargetUniqNo).ForEach(unit => unit.m_AttackStop = row.m_eCommand == eTutorialCommand.UNIT_ATTACK_STOP);
                break;
            case eTutorialCommand.ALL_UNIT_ATTACK_START or eTutorialCommand.ALL_UNIT_ATTACK_STOP:
                Leader(row.Side).m_BattleUnitList.ForEach(unit => unit.m_AttackStop = row.m_eCommand == eTutorialCommand.ALL_UNIT_ATTACK_STOP);
                break;
            case eTutorialCommand.TAP_ALL_ON or eTutorialCommand.TAP_ALL_OFF:
                Player.m_BattleUnitList.ForEach(unit => unit.m_TapExecFlg = row.m_eCommand == eTutorialCommand.TAP_ALL_ON);
                break;
            case eTutorialCommand.TAP_ON or eTutorialCommand.TAP_OFF:
                FindOwn(row.TargetUniqNo).ForEach(unit => unit.m_TapExecFlg = row.m_eCommand == eTutorialCommand.TAP_ON);
                break;
            case eTutorialCommand.HEALER_ON or eTutorialCommand.HEALER_OFF:
                Context.m_TutorialHealExecFlg = row.m_eCommand == eTutorialCommand.HEALER_ON;
                break;
            case eTutorialCommand.GUARD_ON or eTutorialCommand.GUARD_OFF:
                Context.m_TutorialGuardExecFlg = row.m_eCommand == eTutorialCommand.GUARD_ON;
                break;
            case eTutorialCommand.FORCE_TAP_EXEC_OFF or eTutorialCommand.FORCE_TAP_EXEC_RESET:
                scene.m_StageTouch.m_TutorialTapFlg = row.m_eCommand == eTutorialCommand.FORCE_TAP_EXEC_RESET;
                break;
            case eTutorialCommand.UNIT_SELECT or eTutorialCommand.UNIT_UNSELECT:
                FindOwn(row.TargetUniqNo).ForEach(unit => unit.m_TapReactionFlg = row.m_eCommand == eTutorialCommand.UNIT_SELECT);
                break;
            case eTutorialCommand.UNIT_ALL_SELECT or eTutorialCommand.UNIT_ALL_UNSELECT:
                SetUnitAllSelect(row.m_eCommand == eTutorialCommand.UNIT_ALL_SELECT);
                break;
            case eTutorialCommand.DECK_SELECT:
                Hand.SetDeckSelect(row.ID, true);
                break;
            case eTutorialCommand.DECK_ALL_SELECT or eTutorialCommand.DECK_ALL_UNSELECT:
                SetDeckAllSelect(row.m_eCommand == eTutorialCommand.DECK_ALL_SELECT);
                break;
            case eTutorialCommand.SELECT_ERROR_HIDE or eTutorialCommand.SELECT_ERROR_UNHIDE:
                scene.m_StageTouch.m_UnitSelectErrorView = row.m_eCommand == eTutorialCommand.SELECT_ERROR_UNHIDE;
                break;
        }
    }

    /// <summary>Commands that control the computer's side and single units.</summary>
    private void Direct(TutorialScript row)
    {
        switch (row.m_eCommand)
        {
            case eTutorialCommand.UNIT_PUT:
                TutorialPutUnit(row.ID, new Vec2(row.X, row.Y), row.TYPE);
                _appearing = TicksToAppear;
                break;
            case eTutorialCommand.KING_KILL:
                TutorialKingKill();
                break;
            case eTutorialCommand.SET_TARGET_UNIT:
                if (Find((int)eFieldSide.BACK, row.TargetUniqNo).LastOrDefault() is { } attacker && FindOwn(row.ID).LastOrDefault() is { } target)
                {
                    attacker.m_TargetUnit = target;
                }

                break;
            case eTutorialCommand.SET_TARGET_UNIT_RANGE:
                FindOwn(row.TargetUniqNo).ForEach(unit => unit.m_CurrentUnitParam.m_TapSkillAttackDamageRange *= row.Scale);
                break;
            case eTutorialCommand.KING_NAME_CONTROL or eTutorialCommand.KING_NAME_OFF:
                // On and off say whether the gauges show, not the names.
                ShowNamesOfLeaders(true);
                break;
            case eTutorialCommand.KING_NAME_ON:
                ShowNamesOfLeaders(false);
                break;
        }
    }

    /// <summary>Shows the names of the computer's leaders in place of their gauges, as at the start of every battle.</summary>
    private void ShowNamesOfLeaders(bool on)
    {
        foreach (var unit in Computer.m_BattleUnitList.Where(unit => unit.IsSpecialUnit))
        {
            scene.m_UnitViews.Find(unit)!.KeepsPlate = on;
        }
    }

    private void TutorialPutUnit(int unitID, Vec2 pos, int type)
    {
        const float far = 1;
        const float near = 0.5f;
        switch (type)
        {
            case 0:
                TutorialPutUnitNear(unitID, far);
                break;
            case 1:
                TutorialPutUnitNear(unitID, near);
                break;
            case -1:
                Computer.TutorialPutUnit(unitID, pos);
                break;
        }
    }

    /// <summary>Puts a unit as close to the player's newest one as this fraction of the computer's king area allows.</summary>
    private void TutorialPutUnitNear(int unitID, float rate)
    {
        if (Player.m_BattleUnitList.FindLast(unit => !unit.IsSpecialUnit) is not { } companion
            || Computer.m_BattleUnitList.FindLast(unit => unit.IsKing) is not { } king)
        {
            return;
        }

        var centre = king.m_Pos + new Vec2(0, AppGlobalParam.m_Battle2KingOffset * Measure.OneGridSize);
        var way = companion.m_Pos - centre;
        var reach = AppGlobalParam.m_Battle2KingAreaRange * rate * Measure.OneGridSize;
        Computer.TutorialPutUnit(unitID, way.Length > reach ? centre + (way.Normalized * reach) : companion.m_Pos);
    }

    private Battle_Player Leader(int side) => Context.TeamOf((eFieldSide)side).GetTeamLeader();

    /// <summary>Nobody for a row without a side, so that the lesson doesn't wait for anybody there.</summary>
    private List<Battle_StageUnit> Find(int side, params int[] uniqNos) =>
        side < 0 ? [] : Leader(side).m_BattleUnitList.FindAll(unit => uniqNos.Contains(unit.m_UniqNo));

    private List<Battle_StageUnit> FindOwn(int uniqNo) => Find((int)eFieldSide.FRONT, uniqNo);
}
