using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A participant in the standings, with the number of battles won.</summary>
public sealed class Menu_ParticipatingContent : Component
{
    private const float MedalOutline = 6;
    private const float RestingSign = 0.5f;

    public Node m_Own;

    /// <summary>Medals for the first three places.</summary>
    public Image_Change m_RankIcon;

    public Label m_TextRank;

    /// <summary>Colour for places without a medal.</summary>
    public Rgba m_PlainTint;

    public PlayerMark m_Player;
    public Label m_TextWinPoint;

    /// <summary>Watches the participant's current battle.</summary>
    public Image_Change m_WatchButton;

    public Picture m_WatchSign;

    private COMPE_PARTICIPANT _participant;

    public void Setup(COMPE_PARTICIPANT participant, int place)
    {
        _participant = participant;
        m_Own.Active = participant.m_CompeParticipant.m_UserID == AppManager.UserData.m_UserID;
        m_RankIcon.ChangeIndex(place - 1);
        m_TextRank.Text = place.ToString(CultureInfo.InvariantCulture);
        (m_TextRank.Tint, m_TextRank.Outline) = place <= m_RankIcon.m_sprite.Length ? (Rgba.White, MedalOutline) : (m_PlainTint, 0);
        m_Player.Setup(participant.m_UserProfile);
        m_TextWinPoint.Text = participant.m_CompeParticipant.m_WinPoint.ToString(CultureInfo.InvariantCulture);
        ShowWatchButton(CompetitionStanding.IsWatchable(participant));
    }

    public void ClickProfile() => Scene_MenuCube.Instance.PopProfileUserId(_participant.m_CompeParticipant.m_UserID);

    /// <summary>Watches the battle, after which the player returns to the standings.</summary>
    public void ClickWatch() => Scene_MenuCube.Instance.GoWatch(
        _participant.m_BattleRoom, _participant.m_BattleType, _participant.m_CompeParticipant.m_UserID, "Pop:Tournament");

    /// <summary>Most buttons are disabled, so these are only a light grey.</summary>
    private void ShowWatchButton(bool isWatchable)
    {
        m_WatchButton.ChangeIndex(isWatchable ? 0 : 1);
        m_WatchButton.Node.Get<Picture>().TakesTaps = isWatchable;
        m_WatchSign.Grey = isWatchable ? 0 : 1;
        m_WatchSign.Tint = Rgba.White.WithAlpha(isWatchable ? 1 : RestingSign);
    }
}
