using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class CompetitionRulesTests
{
    private const int Player = 10;
    private const int Shown = 1;
    private const int Another = 2;

    [Theory]
    [InlineData("2026-01-01 09:59:59", eCompetitionPhase.WAITING)]
    [InlineData("2026-01-01 10:00:00", eCompetitionPhase.RUNNING)]
    [InlineData("2026-01-02 22:30:00", eCompetitionPhase.RUNNING)]
    [InlineData("2026-01-02 22:30:01", eCompetitionPhase.OVER)]
    public void A_competition_waits_runs_and_ends_by_the_clock(string now, eCompetitionPhase phase)
    {
        RecordContext.Now = () => DateText.ParseOrDefault(now);
        Assert.Equal(phase, CompetitionTime.PhaseOf(Competition()));
        Assert.Equal("36:30", CompetitionTime.GetLength(Competition()));
    }

    [Theory]
    [InlineData(false, 0, Another, true, null)]
    [InlineData(false, Another, Another, false, null)]
    [InlineData(false, Shown, Player, null, false)] // hosts can't leave
    [InlineData(false, Shown, Another, null, true)]
    [InlineData(true, Shown, Another, null, false)]
    [InlineData(true, 0, Another, false, null)]
    [InlineData(true, Another, Another, false, null)]
    public void Players_can_enter_and_leave_only_where_allowed(bool isOver, int own, int host, bool? enter, bool? leave)
    {
        RecordContext.Now = () => new DateTime(2026, 1, isOver ? 3 : 1);
        Assert.Equal(new CompetitionDoors(enter, leave), CompetitionDoors.Of(Competition(host), own, Player));
    }

    [Theory]
    [InlineData(eBattleType.TOURNAMENT, "20260101120000_00000010", "2026-01-01 11:58:01", true)]
    [InlineData(eBattleType.TOURNAMENT, "20260101120000_00000010", "2026-01-01 11:58:00", false)]
    [InlineData(eBattleType.TOURNAMENT, "20260101120000_00000010", "2026-01-01 12:00:20", true)] // clocks differ a little
    [InlineData(eBattleType.TOURNAMENT, "20260101120000_00000010", "", false)]
    [InlineData(eBattleType.TOURNAMENT, "", "2026-01-01 11:59:00", false)]
    [InlineData(eBattleType.ARENA, "20260101120000_00000010", "2026-01-01 11:59:00", false)]
    public void Only_recent_battles_of_the_competition_can_be_watched(eBattleType type, string room, string begun, bool isWatchable)
    {
        RecordContext.Now = () => new DateTime(2026, 1, 1, 12, 0, 0);
        var participant = new COMPE_PARTICIPANT { m_BattleType = type, m_BattleRoom = room, m_BattleDatetime = begun };
        Assert.Equal(isWatchable, CompetitionStanding.IsWatchable(participant));
    }

    private static T_COMPETITIONS Competition(int host = Another) => new()
    {
        m_CompetitionsID = Shown, m_UserID = host, m_StartDatetime = "2026-01-01 10:00:00", m_EndDatetime = "2026-01-02 22:30:00",
    };
}
