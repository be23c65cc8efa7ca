using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>An item that can be requested, in the window for item requests.</summary>
public sealed class Menu_RequestContent : Component
{
    public RequestedItem m_Item;
    public Image_Change m_Btn;

    /// <summary>Marks items that can't be requested every day.</summary>
    public Node m_SalePlate;

    private Menu_RequestWindow _rootWindow;
    private M_ITEM _itemParam;

    public void Setup(Menu_RequestWindow window, M_ITEM item)
    {
        (_rootWindow, _itemParam) = (window, item);
        m_Item.Setup(item);
        m_SalePlate.Active = item.m_ItemID % 10 != 0;
        m_Btn.SetOpen(AppManager.UserData.m_T_REQUEST_ITEM.IsRequest);
    }

    public void Click_Request() => _rootWindow.RequestConfirm(_itemParam);

    /// <summary>Shows which units can use the item.</summary>
    public void Click_TargetWindow() => Scene_MenuCube.Instance.PopupCreate<Menu_ShopTargetWindow>().SetupItemID(_itemParam.m_ItemID);
}
