using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A player's emblem on its plate, the same on every screen that shows a player.</summary>
public sealed class Menu_EmblemContent : Component
{
    public Picture m_NormalImage;

    /// <summary>Shows an emblem that explains itself when it is tapped.</summary>
    public void Setup(int emblemId)
    {
        Show(emblemId, helps: true);
        Node.Get<PresetHelpWindow>().SetEmblemMessage(emblemId);
    }

    /// <summary>The same where taps are for somebody else, or for nobody.</summary>
    public void SetupNoResponse(int emblemId) => Show(emblemId, helps: false);

    private void Show(int emblemId, bool helps)
    {
        m_NormalImage.Sprite = AppManager.Resource.LoadEmblemIcon(emblemId);
        Node.Get<TapArea>().Enabled = helps;
    }
}
