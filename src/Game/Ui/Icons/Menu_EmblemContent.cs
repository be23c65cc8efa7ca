using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// A player's emblem on its plate, the same on all screens that show players. One emblem stands for the picture of the player's linked
/// account, which is downloaded from that service.
/// </summary>
public sealed class Menu_EmblemContent : Component
{
    public Picture m_NormalImage;
    public Node m_TwitterEmblem;
    public Image_DownloderToMaterial m_TwitterImage;

    private string _address = "";

    /// <summary>Shows an emblem that is explained when tapped.</summary>
    public void Setup(T_USER_PROFILE player) => Setup(player.m_Emblem, player.m_TwitterProfileImageURL);

    /// <param name="address">The address of the player's own picture; empty for none.</param>
    public void Setup(int emblemId, string address = "")
    {
        Show(emblemId, address, helps: true);
        Node.Get<PresetHelpWindow>().SetEmblemMessage(emblemId);
    }

    /// <summary>The same without an explanation, where taps belong to another node or do nothing.</summary>
    public void SetupNoResponse(T_USER_PROFILE player) => SetupNoResponse(player.m_Emblem, player.m_TwitterProfileImageURL);

    public void SetupNoResponse(int emblemId, string address = "") => Show(emblemId, address, helps: false);

    private void Show(int emblemId, string address, bool helps)
    {
        Node.Get<TapArea>().Enabled = helps;
        m_NormalImage.Sprite = AppManager.Resource.LoadEmblemIcon(emblemId);
        ShowPicture(emblemId == AppConfig.TWITTER_EMBLEM_ID && Deployment.Current.SocialService.HasPicture(address) ? address : "");
    }

    /// <summary>Screens refresh their players after every answer, but the picture is only downloaded once.</summary>
    private void ShowPicture(string address)
    {
        m_TwitterEmblem.Active = address.Length > 0;
        m_NormalImage.Node.Active = address.Length == 0;
        if (address.Length > 0 && address != _address)
        {
            m_TwitterImage.SetErrorTexture(m_NormalImage.Sprite);
            m_TwitterImage.Request200x200(address);
        }

        _address = address;
    }
}
