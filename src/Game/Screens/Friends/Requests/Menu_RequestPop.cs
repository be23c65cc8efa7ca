using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Asks for confirmation before items are requested.</summary>
public sealed class Menu_RequestPop : Menu_PopupWindowBase
{
    public RequestedItem m_Item;
    public Label m_Text;

    private Action _okAction;

    public void Open(M_ITEM item, Action act)
    {
        _okAction = act;
        m_Item.Setup(item);
        m_Text.Text = M_MESSAGE_MULTI_DICT.GetText("mesFriend_ItemRequest_01_03", item.m_Request_Num);
    }

    public void Click_Ok()
    {
        _okAction();
        AnimClose(eResSE.SE_OK);
    }
}
