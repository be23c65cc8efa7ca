using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A player's emblem and name, side by side. Taps are for whatever it stands on.</summary>
public sealed class PlayerMark : Component
{
    public Menu_EmblemContent m_Emblem;
    public Label m_Name;

    public void Setup(T_USER_PROFILE player)
    {
        m_Emblem.SetupNoResponse(player);
        m_Name.Text = player.m_DisplayName;
    }

    public void Setup(int emblemId, string name)
    {
        m_Emblem.SetupNoResponse(emblemId);
        m_Name.Text = name;
    }
}
