using Microsoft.Data.Sqlite;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Stores competitions and their participants.</summary>
public sealed class CompetitionStore(Database database)
{
    /// <summary>How long finished competitions are kept.</summary>
    private static readonly TimeSpan Life = TimeSpan.FromDays(14);

    public void Add(T_COMPETITIONS competition)
    {
        competition.m_CompetitionsID = database.Insert($"INSERT INTO competitions (ends, record) VALUES ({competition.m_EndDatetime}, '')");
        Save(competition);
    }

    public void Save(T_COMPETITIONS competition) => database.Execute($"""
        UPDATE competitions SET record = {JsonOverlay.Write(competition)} WHERE id = {competition.m_CompetitionsID}
        """);

    public void Remove(int competitionID)
    {
        database.Execute($"DELETE FROM entries WHERE competition = {competitionID}");
        database.Execute($"DELETE FROM competitions WHERE id = {competitionID}");
    }

    public T_COMPETITIONS? Find(int competitionID) =>
        database.Query($"SELECT record FROM competitions WHERE id = {competitionID}", ReadCompetition).SingleOrDefault();

    /// <summary>Also those that haven't begun yet.</summary>
    public List<T_COMPETITIONS> Running() => database.Query($"""
        SELECT record FROM competitions WHERE ends > {AppDateTime.GetNowToString()} AND ends <= {LatestEnd} ORDER BY ends
        """, ReadCompetition);

    /// <summary>Returns each competition once after its end.</summary>
    public List<T_COMPETITIONS> TakeEnded()
    {
        var now = AppDateTime.GetNowToString();
        if (database.CheckDate())
        {
            RemoveImpossible();
        }

        var ended = database.Query($"SELECT record FROM competitions WHERE ends <= {now} AND NOT told ORDER BY ends", ReadCompetition);
        if (ended.Count > 0)
        {
            database.Execute($"UPDATE competitions SET told = 1 WHERE ends <= {now}");
        }

        return ended;
    }

    /// <summary>Competitions that ended long enough ago for their players to have seen the result.</summary>
    public List<T_COMPETITIONS> Old() => !database.CheckDate() ? [] : database.Query($"""
        SELECT record FROM competitions WHERE told AND ends < {DateText.Write(RecordContext.Now() - Life)}
        """, ReadCompetition);

    /// <summary>No competition ends later unless the clock was wrong, or is now.</summary>
    private static string LatestEnd => DateText.Write(RecordContext.Now() + Life);

    /// <summary>A wrong clock creates competitions that would last for years and block their players as long.</summary>
    private void RemoveImpossible()
    {
        foreach (var id in database.Query($"SELECT id FROM competitions WHERE NOT told AND ends > {LatestEnd}", row => row.GetInt32(0)))
        {
            Remove(id);
        }
    }

    /// <summary>The competition whose result the player hasn't collected yet.</summary>
    public T_COMPETITIONS? Of(int playerID) => database.Query($"""
        SELECT competitions.record FROM competitions JOIN entries ON competition = competitions.id
        WHERE player = {playerID} AND json_extract(entries.record, '$.m_Participation') = 1
        ORDER BY competitions.id DESC LIMIT 1
        """, ReadCompetition).SingleOrDefault();

    /// <summary>The running competition that the player takes part in, as others see it.</summary>
    public T_COMPETITIONS? RunningOf(int playerID) =>
        Of(playerID) is { } competition && !IsOver(competition) ? WithoutSecrets(competition) : null;

    public static bool IsOver(T_COMPETITIONS competition) => !DateText.IsNowWithin("", competition.m_EndDatetime);

    /// <summary>Other players only learn that there is an entry code.</summary>
    public static T_COMPETITIONS WithoutSecrets(T_COMPETITIONS competition)
    {
        competition.m_Password = Math.Min(competition.m_Password, 1);
        return competition;
    }

    /// <summary>Participants with their wins in actual battles, unsorted.</summary>
    public List<T_COMPE_PARTICIPANT> Entries(int competitionID) => database.Query($"""
        SELECT record FROM entries WHERE competition = {competitionID}
        """, row => JsonOverlay.Read<T_COMPE_PARTICIPANT>(row.GetString(0)));

    /// <summary>Participants, the best first.</summary>
    public List<T_COMPE_PARTICIPANT> Participants(int competitionID)
    {
        if (Find(competitionID) is not { } competition)
        {
            return [];
        }

        var participants = Entries(competitionID);
        foreach (var guest in participants.Where(participant => ComputerPlayers.IsComputer(participant.m_UserID)))
        {
            guest.m_WinPoint += CompetitionGuests.WinsOf(guest, competition);
        }

        // With equal wins, people come before computer players, and earlier ones before later ones.
        participants =
        [
            .. participants.OrderByDescending(participant => participant.m_WinPoint)
                .ThenBy(participant => ComputerPlayers.IsComputer(participant.m_UserID))
                .ThenBy(participant => participant.m_UpdateDatetime, StringComparer.Ordinal)
                .ThenBy(participant => participant.m_EntryDatetime, StringComparer.Ordinal)
                .ThenBy(participant => participant.m_UserID)
        ];
        for (var i = 0; i < participants.Count; i++)
        {
            participants[i].m_Ranking = i + 1;
        }

        return participants;
    }

    public T_COMPE_PARTICIPANT? Standing(int playerID, int competitionID) =>
        Participants(competitionID).Find(participant => participant.m_UserID == playerID);

    public IReadOnlyList<int> ComputerRivalsOf(int playerID) => Of(playerID) is { } competition
        ? [.. Participants(competition.m_CompetitionsID).Select(other => other.m_UserID).Where(ComputerPlayers.IsComputer)]
        : [];

    public void Save(T_COMPE_PARTICIPANT participant) => database.Execute($"""
        INSERT OR REPLACE INTO entries (competition, player, record)
        VALUES ({participant.m_CompetitionsID}, {participant.m_UserID}, {JsonOverlay.Write(participant)})
        """);

    public void Leave(int competitionID, int playerID) =>
        database.Execute($"DELETE FROM entries WHERE competition = {competitionID} AND player = {playerID}");

    private static T_COMPETITIONS ReadCompetition(SqliteDataReader row) => JsonOverlay.Read<T_COMPETITIONS>(row.GetString(0));
}
