using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows the rewards collected from presents, with the reason.</summary>
public sealed class Menu_PresentGetWindow : Battle_ResultRewardWindow
{
    public Label m_ReasonText;

    public void SetupPresent(List<M_REWARD_APPLY> rewards, string title, string reason)
    {
        m_ReasonText.Text = reason;
        SetupAll(rewards, title);
    }
}
