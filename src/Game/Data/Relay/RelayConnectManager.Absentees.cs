using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>
/// Players who were found and then didn't come to the battle, though they were connected. Whoever does so twice isn't waited for again for a
/// while. Anybody can lose a connection, and may be met again as soon as it is back.
/// </content>
public sealed partial class RelayConnectManager
{
    private const double SecondsWithoutThem = 60;

    /// <summary>Seconds after which a failure is forgotten.</summary>
    private const double SecondsInMind = 300;

    /// <summary>By user ID, when they last failed to come.</summary>
    private readonly Dictionary<int, double> _failures = [];

    /// <summary>By user ID, until when they are avoided.</summary>
    private readonly Dictionary<int, double> _absentees = [];

    /// <summary>Whether one of them has come to this room too.</summary>
    public bool IsWithAbsentee => Client?.Room?.Members.Any(member => IsAbsentee(member.UserID)) == true;

    public void NoteAbsence(IEnumerable<RelayMember> absentees)
    {
        foreach (var person in absentees)
        {
            if (_failures.TryGetValue(person.UserID, out var last) && Time.Real - last < SecondsInMind)
            {
                _absentees[person.UserID] = Time.Real + SecondsWithoutThem;
            }

            _failures[person.UserID] = Time.Real;
        }
    }

    private bool IsAbsentee(int userID) => _absentees.GetValueOrDefault(userID) > Time.Real;
}
