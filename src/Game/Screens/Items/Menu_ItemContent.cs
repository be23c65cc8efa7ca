using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A row of an item list.</summary>
public sealed class Menu_ItemContent : Component
{
    public Picture m_ItemIcon;
    public Label m_TextName;
    public Label m_TextValue;

    private T_ITEM _itemData;
    private Action<T_ITEM>? _eventClick;

    /// <param name="click">Called for a tap; if null, a tap shows where to get the item.</param>
    public void SetItem(T_ITEM item, Action<T_ITEM>? click)
    {
        _itemData = item;
        _eventClick = click;
        m_ItemIcon.Sprite = AppManager.Resource.LoadItemIcon(item.m_ItemID, 0);
        m_TextName.Text = M_ITEM_DICT.Instance.Get(item.m_ItemID).GetName();
        m_TextValue.Text = string.Create(CultureInfo.InvariantCulture, $"x{item.m_Num}");
    }

    public void Click()
    {
        if (_eventClick is null)
        {
            Click_Hatena();
        }
        else
        {
            _eventClick(_itemData);
        }
    }

    public void Click_Hatena()
    {
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        ScreenCalls.SearchItem?.Invoke(_itemData);
    }
}
