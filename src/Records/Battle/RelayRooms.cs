using MessagePack;

namespace Quillmoor.Records;

/// <summary>A player in a room. The server fills it in, so that clients can't use another player's name.</summary>
[MessagePackObject(true)]
public sealed class RelayMember
{
    /// <summary>Counts up from 1 in each room and is never reused. The lowest one leads.</summary>
    public int Id;

    public int UserID;
    public string Name = "";
    public int EmblemID;

    /// <summary>The picture shown by the emblem of a linked account.</summary>
    public string PictureURL = "";

    public int TacNameID;
    public int KingID;
    public int ArenaPoint;

    /// <summary>The player's units as a deck text, to reject units that the player doesn't own.</summary>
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

    /// <summary>The member or spectator who receives this state.</summary>
    public int OwnId;

    /// <summary>The players, by ascending number.</summary>
    public RelayMember[] Members = [];

    /// <summary>The numbers of the spectators.</summary>
    public int[] Watchers = [];

    public Dictionary<string, string> Properties = [];
}
