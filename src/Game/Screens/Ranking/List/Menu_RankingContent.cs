using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A player in the ranking. A tap opens their page.</summary>
public sealed class Menu_RankingContent : Component
{
    private const int LastBadge = 3;

    /// <summary>The second image is for the player's own row.</summary>
    public Image_Change m_WinPlateImageChange;

    /// <summary>Medals for the first three places.</summary>
    public Image_Change m_Icon_Rank;

    public Label m_TopText;
    public Label m_Text_Rank;

    /// <summary>Icons for up, down and unchanged since the last count.</summary>
    public Node[] m_Icon_PreSub = [];

    public Label m_Text_PreSub;
    public PlayerMark m_Player;
    public Label m_Text_WinPoint;

    private int _userID;

    public void Setup(RankingRow row)
    {
        _userID = row.Player.m_UserID;
        m_WinPlateImageChange.ChangeIndex(row.IsOwn ? 1 : 0);
        ShowPlace(row.Place);
        ShowClimb(row.Climbed);
        m_Player.Setup(row.Player);
        m_Text_WinPoint.Text = row.Points.ToString("N0", CultureInfo.InvariantCulture);
    }

    public void ClickProfile() => Scene_MenuCube.Instance.PopProfileUserId(_userID);

    /// <param name="place">0 for players without a place.</param>
    private void ShowPlace(int place)
    {
        var isTop = place is > 0 and <= LastBadge;
        m_Icon_Rank.ChangeIndex(Math.Max(place - 1, 0));
        m_Icon_Rank.Node.Active = isTop;
        m_Text_Rank.Node.Active = !isTop;
        m_Text_Rank.Text = m_TopText.Text = place.ToString(CultureInfo.InvariantCulture);
    }

    private void ShowClimb(int? climbed)
    {
        int? shown = climbed switch { null => null, > 0 => 0, < 0 => 1, _ => 2 };
        foreach (var (i, sign) in m_Icon_PreSub.Index())
        {
            sign.Active = i == shown;
        }

        m_Text_PreSub.Text = climbed is null or 0 ? "" : Math.Abs(climbed.Value).ToString(CultureInfo.InvariantCulture);
    }
}
