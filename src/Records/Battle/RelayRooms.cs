using MessagePack;

namespace Quillmoor.Records;

/// <summary>Somebody in a room, as the server knows them: nobody can come under another's name.</summary>
[MessagePackObject(true)]
public sealed class RelayMember
{
    /// <summary>Counts up from 1 in each room and never comes back. The lowest one leads.</summary>
    public int Id;

    public int UserID;
    public string Name = "";
    public int EmblemID;

    /// <summary>For the emblem that shows it.</summary>
    public string PictureURL = "";

    public int TacNameID;
    public int KingID;
    public int ArenaPoint;

    /// <summary>The units that the player has, as a deck's text: nobody can bring others into a battle.</summary>
    public string Units = "";

    public RelayMember Numbered(int id)
    {
        var member = (RelayMember)MemberwiseClone();
        member.Id = id;
        return member;
    }
}

/// <summary>A room as the lobby shows it.</summary>
[MessagePackObject(true)]
public sealed class RelayRoomInfo
{
    public string Name = "";
    public int Members;
    public Dictionary<string, string> Properties = [];
}

/// <summary>A room as its members see it.</summary>
[MessagePackObject(true)]
public sealed class RelayRoomState
{
    public string Name = "";

    /// <summary>Who is told this: one of the members, or of those who watch.</summary>
    public int OwnId;

    /// <summary>Those who play, by ascending number.</summary>
    public RelayMember[] Members = [];

    /// <summary>The numbers of those who look on.</summary>
    public int[] Watchers = [];

    public Dictionary<string, string> Properties = [];
}
