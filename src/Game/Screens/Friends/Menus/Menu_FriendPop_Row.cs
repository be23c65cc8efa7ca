using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A row of the friends' menus.</summary>
public sealed class Menu_FriendPop_Row : Component
{
    public Label m_Text;
    public Picture m_Sign;

    /// <summary>Images for a normal entry, for one that can't be undone, and for a disabled one.</summary>
    public Image_Change m_Look;

    public Menu_ChanceSignal m_ChanceSignal;

    private Action _click;

    public void Setup(string text, Sprite? sign, Action click, bool isGrave = false, bool isOpen = true)
    {
        _click = click;
        m_Text.Text = text;
        m_Sign.Sprite = sign;
        m_Look.ChangeIndex(!isOpen ? 2 : isGrave ? 1 : 0);
        Node.Get<Picture>().TakesTaps = isOpen;
        m_ChanceSignal.SetEnable(false);
    }

    public void Click() => _click();
}
