using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>One side of the battlefield with its players.</summary>
public sealed class Battle_PlayerTeam(BattleContext context, eFieldSide side)
{
    public readonly eFieldSide m_FieldSide = side;
    public readonly List<Battle_Player> m_PlayerList = [];

    /// <summary>Whether it has lost, and all its units fall with its king. Those still on their way don't come any more.</summary>
    public bool IsBeaten { get; internal set; }

    // Rebuilt when units appear, fall or leave; loops over an old array aren't affected.
    private Battle_StageUnit[]? _units;
    private Battle_StageUnit[]? _standingUnits;
    private Battle_StageUnit[]? _unitsPlusConfusion;

    public Battle_PlayerTeam GetOpponentTeam() => context.TeamOf(m_FieldSide == eFieldSide.FRONT ? eFieldSide.BACK : eFieldSide.FRONT);

    public Battle_Player GetTeamLeader() => m_PlayerList[0];

    public void AddPlayer(Battle_Player player)
    {
        player.SetTeam(this);
        m_PlayerList.Add(player);
    }

    /// <summary>Called last before the battle, when all players have their cards.</summary>
    /// <param name="computer">How the computer plays on this side.</param>
    public void PlayerBattleInit(ComputerTraits computer)
    {
        foreach (var player in m_PlayerList)
        {
            player.SetupDeck();
            player.AIInit(computer);
        }
    }

    /// <summary>Number of stars that the other side has won.</summary>
    public int GetJobTitleDeadNum() => m_PlayerList.Sum(player => player.GetJobTitleDeadNum());

    /// <summary>The units of all players, player by player, in the order of their creation.</summary>
    public ReadOnlySpan<Battle_StageUnit> GetBattleUnitList() => _units ??= [.. m_PlayerList.SelectMany(player => player.m_BattleUnitList)];

    /// <summary>The same without falling units.</summary>
    public ReadOnlySpan<Battle_StageUnit> GetStandingUnits() =>
        _standingUnits ??= [.. m_PlayerList.SelectMany(player => player.m_BattleUnitList).Where(unit => !unit.IsFalling)];

    /// <summary>All units of the side, followed by the confused units of the other side, which fight for this one.</summary>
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
