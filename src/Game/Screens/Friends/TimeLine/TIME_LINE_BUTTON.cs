using System.Globalization;

namespace Quillmoor.Game;

/// <summary>A button in a row of the timeline.</summary>
/// <param name="m_Label">Key of its caption, if it isn't the default one of its type.</param>
/// <param name="m_Text">Text below it: the remaining time, or how much of an item the player has.</param>
public sealed record TIME_LINE_BUTTON(TIME_LINE_BUTTON.eType m_Type, bool m_Enable, string m_Label = "", string m_Text = "")
{
    public static readonly TIME_LINE_BUTTON None = new(eType.NONE, false);

    /// <summary>The numbers are part of the captions' keys.</summary>
    public enum eType
    {
        NONE = 0,
        TOURNAMENT_ENTRY = 1,
        SHOPGIFT_RECEIVE = 2,
        ITEM_REQUEST_DONATION = 3,
        BATTLE_RECEIVE = 4,
        FRIEND_OK = 5,
        COMEBACK_RECEIVE = 6,
        ITEM_REQUEST_RECEIVE = 7,
        FRIEND_NG = 8,
    }

    public string Caption =>
        m_Label.Length > 0 ? m_Label : string.Create(CultureInfo.InvariantCulture, $"btnFriend_TimeLine_02_{(int)m_Type:D2}");
}
