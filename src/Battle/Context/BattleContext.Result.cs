using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Who has won, and what happens to the losing side.</summary>
public sealed partial class BattleContext
{
    private const int DeathDelayTicks = 15;

    private int _endTick = -1;

    /// <summary>Whether the winner is known; no decisions are taken after that.</summary>
    public bool EndOfTheMatch { get; private set; }

    /// <summary>Whether the battle ended by time, not by the fall of a king.</summary>
    public bool IsTimeUp { get; private set; }

    /// <summary><see cref="eFieldSide.NUM"/> for a draw.</summary>
    public eFieldSide m_WinnerPlayerSide { get; private set; } = eFieldSide.NUM;

    /// <summary>
    /// The first report counts. A second one in the same tick for the other side makes a draw, as both kings have fallen. The developers'
    /// unit test scene has no winner.
    /// </summary>
    public void SetResultWinner(eFieldSide side)
    {
        if (!IsBattle || isUnitDebugMode || (EndOfTheMatch && (_endTick != Ticks || side == m_WinnerPlayerSide)))
        {
            return;
        }

        m_WinnerPlayerSide = EndOfTheMatch ? eFieldSide.NUM : side;
        EndOfTheMatch = true;
        _endTick = Ticks;
        Phase = eBattlePhase.ResultDelay;
        if (side != eFieldSide.NUM)
        {
            LosePlayerUnitDead(TeamOf(side).GetOpponentTeam());
        }
    }

    private void LosePlayerUnitDead(Battle_PlayerTeam losers)
    {
        if (!losers.m_PlayerList[0].IsJobTitleDead(eJobTitle.KING))
        {
            return;
        }

        foreach (var unit in losers.GetBattleUnitList())
        {
            if (IsBossBattle && losers == BackTeam && unit.IsBoss)
            {
                return;
            }
        }

        losers.IsBeaten = true;
        foreach (var unit in losers.GetBattleUnitList())
        {
            if (unit.m_HpNow <= 0)
            {
                continue;
            }

            if (unit.IsKing)
            {
                Show.CreateEffectOneShot("fire_explosion01c", unit.m_Pos);
                Show.PlaySE(nameof(eBTSEID.SE_BT_impact_bomb_king));
                unit.Kill();
            }
            else
            {
                unit.m_DeathDelay = DeathDelayTicks;
            }
        }
    }

    private void UpdateDeathDelays()
    {
        foreach (var team in (ReadOnlySpan<Battle_PlayerTeam>)[FrontTeam, BackTeam])
        {
            foreach (var unit in team.GetBattleUnitList())
            {
                if (unit.m_DeathDelay >= 1 && --unit.m_DeathDelay == 0)
                {
                    unit.m_DeathDelay = -1;
                    unit.Kill();
                }
            }
        }
    }

    /// <summary>Decides by the number of kings, healers, guards and bosses left.</summary>
    public void JudgeTimeUp()
    {
        IsTimeUp = true;
        var front = 0;
        foreach (var unit in FrontTeam.GetBattleUnitList())
        {
            front += unit.IsSpecialUnit ? 1 : 0;
        }

        var back = 0;
        foreach (var unit in BackTeam.GetBattleUnitList())
        {
            back += unit.IsSpecialUnit || unit.IsBoss ? 1 : 0;
        }

        if (back > 0 && HasToWinInTime)
        {
            SetResultWinner(eFieldSide.BACK);
            return;
        }

        SetResultWinner(front == back ? eFieldSide.NUM : front > back ? eFieldSide.FRONT : eFieldSide.BACK);
    }
}
