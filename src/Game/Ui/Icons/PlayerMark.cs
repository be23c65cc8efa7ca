using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A player's emblem and name, side by side. Taps go to the node behind it.</summary>
public sealed class PlayerMark : Component
{
    public Menu_EmblemContent m_Emblem;
    public Label m_Name;

    public void Setup(T_USER_PROFILE player) => Setup(player.m_Emblem, player.GetName(), player.m_TwitterProfileImageURL);

    /// <param name="address">See <see cref="Menu_EmblemContent.Setup(int, string)"/>.</param>
    public void Setup(int emblemId, string name, string address = "")
    {
        m_Emblem.SetupNoResponse(emblemId, address);
        m_Name.Text = name;
    }
}
