using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>
/// Players who were found and then didn't come to the battle. For a while the player doesn't have to wait for them again.
/// </content>
public sealed partial class RelayConnectManager
{
    private const double SecondsWithoutThem = 600;

    /// <summary>By user ID, until when they are avoided.</summary>
    private readonly Dictionary<int, double> _absentees = [];

    /// <summary>Whether one of them has come to this room too.</summary>
    public bool IsWithAbsentee => Client?.Room?.Members.Any(member => IsAbsentee(member.UserID)) == true;

    public void Avoid(IEnumerable<RelayMember> absentees)
    {
        foreach (var person in absentees)
        {
            _absentees[person.UserID] = Time.Real + SecondsWithoutThem;
        }
    }

    private bool IsAbsentee(int userID) => _absentees.GetValueOrDefault(userID) > Time.Real;
}
