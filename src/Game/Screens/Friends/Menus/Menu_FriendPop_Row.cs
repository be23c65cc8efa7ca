using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A line of the friends' menus.</summary>
public sealed class Menu_FriendPop_Row : Component
{
    public Label m_Text;
    public Picture m_Sign;

    /// <summary>An ordinary choice, one that can't be taken back, and one that can't be made now.</summary>
    public Image_Change m_Look;

    public Menu_ChanceSignal m_ChanceSignal;

    private Action _click;

    public void Setup(string text, Sprite sign, Action click, bool isGrave = false, bool isOpen = true)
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
