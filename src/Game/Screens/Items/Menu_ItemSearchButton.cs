using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A button to a place where an item can be obtained.</summary>
public sealed class Menu_ItemSearchButton : Component
{
    public Label m_Text;
    public Node m_BattleIcon;
    public Node m_ShopIcon;

    /// <summary>Slightly faded when the player hasn't unlocked the place; the text may say why.</summary>
    public Group m_Group;

    public Node m_Arrow;

    private ItemSource _source;

    public void Setup(ItemSource source)
    {
        _source = source;
        m_Text.Text = source.Label;
        m_BattleIcon.Active = source.IsBattle;
        m_ShopIcon.Active = !source.IsBattle;
        m_Group.TakesTaps = source.IsOpen;
        m_Group.Opacity = source.IsOpen ? 1 : 0.75f;
        m_Arrow.Active = source.IsOpen;
    }

    public void ClickSearchButton()
    {
        if (_source.Product is not null)
        {
            Menu_ShopPopup.Create(null, _source.Product);
            return;
        }

        Scene_MenuCube.Instance.Queue_Call("Pop:" + _source.Jump);
    }
}
