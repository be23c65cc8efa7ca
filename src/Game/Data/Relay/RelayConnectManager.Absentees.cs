using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Those who were found, and then didn't come to the battle: for a while the player is spared another wait for them.</content>
public sealed partial class RelayConnectManager
{
    private const double SecondsWithoutThem = 600;

    /// <summary>By user, until when.</summary>
    private readonly Dictionary<int, double> _absentees = [];

    /// <summary>One of them has come to this room, too.</summary>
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
