using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>One side of the battlefield with its players.</summary>
public sealed class Battle_PlayerTeam(BattleContext context, eFieldSide side)
{
    public readonly eFieldSide m_FieldSide = side;
    public readonly List<Battle_Player> m_PlayerList = [];

    // Made anew when units come, fall or go; whoever walks an older list isn't disturbed.
    private Battle_StageUnit[] _units;
    private Battle_StageUnit[] _standingUnits;
    private Battle_StageUnit[] _unitsPlusConfusion;

    public Battle_PlayerTeam GetOpponentTeam() => context.TeamOf(m_FieldSide == eFieldSide.FRONT ? eFieldSide.BACK : eFieldSide.FRONT);

    /// <summary>Null on an empty side.</summary>
    public Battle_Player GetTeamLeader() => m_PlayerList.Count == 0 ? null : m_PlayerList[0];

    public void AddPlayer(Battle_Player player)
    {
        player.SetTeam(this);
        m_PlayerList.Add(player);
    }

    /// <summary>The last step before the battle, when everybody has brought their cards.</summary>
    /// <param name="aiLevel">How well the computer plays for this side, from 0 to 1.</param>
    public void PlayerBattleInit(float aiLevel)
    {
        foreach (var player in m_PlayerList)
        {
            player.SetupDeck();
            player.AIInit(aiLevel);
        }
    }

    /// <summary>Stars that the other side has won.</summary>
    public int GetJobTitleDeadNum() => m_PlayerList.Sum(player => player.GetJobTitleDeadNum());

    /// <summary>The units of each player in turn, in the order of their creation.</summary>
    public ReadOnlySpan<Battle_StageUnit> GetBattleUnitList() => _units ??= [.. m_PlayerList.SelectMany(player => player.m_BattleUnitList)];

    /// <summary>The same without those who fall.</summary>
    public ReadOnlySpan<Battle_StageUnit> GetStandingUnits() =>
        _standingUnits ??= [.. m_PlayerList.SelectMany(player => player.m_BattleUnitList).Where(unit => !unit.IsFalling)];

    /// <summary>All units of the side, followed by the confused units of the other side, who fight for this one.</summary>
    public ReadOnlySpan<Battle_StageUnit> GetBattleUnitListPlusConfusion() =>
        _unitsPlusConfusion ??=
        [
            .. GetBattleUnitList(),
            .. GetOpponentTeam().m_PlayerList.SelectMany(player => player.m_BattleUnitList).Where(unit => unit.m_ConfusionTime > 0)
        ];

    internal void ForgetStandingUnits() => _standingUnits = null;

    internal void ForgetUnitLists()
    {
        _units = null;
        _standingUnits = null;
        _unitsPlusConfusion = null;
    }
}
