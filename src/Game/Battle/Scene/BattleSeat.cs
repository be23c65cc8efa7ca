using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>One player of a battle.</summary>
public sealed record BattleSeat
{
    private readonly string _name = "";

    /// <summary>0 for players that the server doesn't know.</summary>
    public int UserID { get; init; }

    /// <summary>What the player at this machine calls them: those whom the computer plays have a name in each language.</summary>
    public string Name { get => RecordContext.NameOf(_name, EnglishName); init => _name = value; }

    public string EnglishName { private get; init; } = "";

    public int EmblemID { get; init; }

    /// <summary>For the emblem that shows it. Recorded battles have none: anybody may have written them.</summary>
    public string PictureURL { get; init; } = "";

    /// <summary>The player's title.</summary>
    public int TacNameID { get; init; }

    public int WinPoint { get; init; }

    public eGameMode Type { get; init; }

    public bool IsDeveloper { get; init; }

    /// <summary>The posts that are taken: some stages do without a healer or a guard.</summary>
    public eJobTitle[] Posts { get; init; } = [eJobTitle.KING, eJobTitle.HEALER, eJobTitle.GUARD];

    /// <summary>King, healer and guard, then the deck in the order in which it is played.</summary>
    public List<UNIT_INFO> Units { get; init; } = [];

    public static BattleSeat Of(SetupUserData setup, eGameMode type, eJobTitle[] posts) => new()
    {
        UserID = setup.m_playerInfo.m_UserID,
        Name = setup.m_playerInfo.m_Name,
        EnglishName = setup.m_playerInfo.m_Name_EN,
        EmblemID = setup.m_playerInfo.m_EmblemID,
        PictureURL = setup.m_playerInfo.m_TwitterProfileImageURL,
        TacNameID = setup.m_playerInfo.m_TacNameID,
        WinPoint = setup.m_playerInfo.m_WinPoint,
        Type = type,
        IsDeveloper = setup.m_IsDeveloper,
        Posts = posts,
        Units = [.. setup.Units],
    };

    /// <summary>What a recording tells of the player.</summary>
    public PLAYER_INFO Describe() => new()
    {
        m_UserID = UserID,
        m_Name = _name,
        m_Name_EN = EnglishName,
        m_EmblemID = EmblemID,
        m_TacNameID = TacNameID,
        m_WinPoint = WinPoint,
    };
}
