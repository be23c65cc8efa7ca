using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A list of items with the player's current numbers, used in several windows.</summary>
public sealed class Menu_ItemList : Component
{
    public LongList m_List;

    /// <summary>Shown in place of an empty list.</summary>
    public Node m_Nothing;

    private Action? _show;

    public enum eListType
    {
        /// <summary>All items that the bag shows.</summary>
        DISP = 0,

        /// <summary>Items that can be requested from friends.</summary>
        REQUEST = 1,
    }

    /// <param name="ownedOnly">Whether to leave out items that the player doesn't have.</param>
    /// <param name="click">Called with the tapped item; if null, a tap shows where to get more.</param>
    public void Setup(eListType type, bool ownedOnly, Action<T_ITEM>? click)
    {
        m_Nothing.Active = false;
        _show = () => Show(type, ownedOnly, click);
        AppManager.UserData.LoadUserData();
        AppManager.Server.AwaitUserData(this, () =>
        {
            _show();
            m_List.ScrollTo(0);
        });
    }

    /// <summary>Call when the player's items have changed.</summary>
    public void Refresh() => _show?.Invoke();

    /// <summary>Returns the items in the table's order.</summary>
    public static List<T_ITEM> Choose(IEnumerable<M_ITEM> items, eListType type, bool ownedOnly, T_USER_DATA player) =>
    [
        .. from item in items
           where item.IsDisp && (type == eListType.DISP || item.m_Request_Num != 0)
           let owned = player.FindHaveItemID(item.m_ItemID)
           where owned is not null || !ownedOnly
           select owned ?? new T_ITEM { m_ItemID = item.m_ItemID },
    ];

    private void Show(eListType type, bool ownedOnly, Action<T_ITEM>? click)
    {
        var items = Choose(M_ITEM_DICT.Instance.GetDictionary().Values, type, ownedOnly, AppManager.UserData);
        m_Nothing.Active = items.Count == 0;
        m_List.Fill(items, (Menu_ItemContent row, T_ITEM item) => row.SetItem(item, click));
    }
}
