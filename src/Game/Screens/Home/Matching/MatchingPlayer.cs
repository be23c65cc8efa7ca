using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows a player who has joined, before the battle begins.</summary>
public sealed class MatchingPlayer : Component
{
    public Picture m_King;
    public Menu_EmblemContent m_Emblem;
    public Label m_Name;

    public Label? m_Points;

    /// <param name="who">Null until a player has joined.</param>
    public void Show(RelayMember? who)
    {
        Node.Active = who is not null;
        if (who is null)
        {
            return;
        }

        m_King.Sprite = AppManager.Resource.LoadUnitPict(who.KingID, 0);
        m_Emblem.SetupNoResponse(who.EmblemID, who.PictureURL);
        m_Name.Text = who.Name;
        if (m_Points.IsAlive())
        {
            m_Points.Text = M_MESSAGE_MULTI_DICT.GetText("mesMatching_Points", who.ArenaPoint);
        }
    }
}
