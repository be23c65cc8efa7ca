namespace Quillmoor.Game;

/// <summary>The player's bag.</summary>
public sealed class Menu_ItemListWindow : Menu_PopupWindowBase
{
    public Menu_ItemList m_Items;

    public override void RefreshParameters() => m_Items.Refresh();

    protected override void OnStart() => m_Items.Setup(Menu_ItemList.eListType.DISP, ownedOnly: true, click: null);
}
