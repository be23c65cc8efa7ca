using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>One player of a battle.</summary>
public sealed record BattleSeat
{
    private readonly string _name = "";

    /// <summary>0 for players unknown to the server.</summary>
    public int UserID { get; init; }

    /// <summary>The name for the local player; computer players have one in each language.</summary>
    public string Name { get => RecordContext.NameOf(_name, EnglishName); init => _name = value; }

    public string EnglishName { private get; init; } = "";

    public int EmblemID { get; init; }

    /// <summary>For emblems with a picture. Empty for recorded battles, as their data can't be trusted.</summary>
    public string PictureURL { get; init; } = "";

    /// <summary>The player's title.</summary>
    public int TacNameID { get; init; }

    public int WinPoint { get; init; }

    public eGameMode Type { get; init; }

    public bool IsDeveloper { get; init; }

    /// <summary>The leaders that are present; some stages have no healer or guard.</summary>
    public eJobTitle[] Posts { get; init; } = [eJobTitle.KING, eJobTitle.HEALER, eJobTitle.GUARD];

    /// <summary>King, healer and guard, then the deck in playing order.</summary>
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

    /// <summary>The player's data in a recording.</summary>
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
