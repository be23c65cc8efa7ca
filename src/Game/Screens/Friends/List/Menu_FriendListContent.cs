using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// A player in a list, with a lantern that is lit while they are online. The buttons depend on their relation to this player.
/// </summary>
public sealed class Menu_FriendListContent : Component
{
    private const int PointsPerHeart = 15;

    /// <summary>The buttons for a friend, for a sent or received friend request, and for a stranger.</summary>
    public Node[] m_Node_List = [];

    public PlayerMark m_Node_User;

    /// <summary>Beside the name, and smaller at the emblem, for rows whose buttons take that place.</summary>
    public Picture[] m_Rank = [];

    public Label m_Node_State;

    /// <summary>The text's colours for players who are away, online or in a battle.</summary>
    public Rgba[] m_StateColours = [];

    public Picture m_Lantern;
    public Node m_Light;
    public Node m_Swords;
    public Node m_Star;
    public Node[] m_Hearts = [];

    /// <summary>Buttons that are disabled when the player can't have more friends.</summary>
    public Image_Change[] m_NeedsPlace = [];

    private Menu_FriendWindow _menuFriendWindow;
    private FRIEND_DATA _friendData;

    private int UserID => _friendData.m_T_USER_PROFILE.m_UserID;

    private int NodeType => _menuFriendWindow.Circle.IsMyUser(UserID) ? m_Node_List.Length : _friendData.m_T_FRIEND.m_Status switch
    {
        T_FRIEND.eStatus.FRIEND => 0,
        T_FRIEND.eStatus.APPLYING => 1,
        T_FRIEND.eStatus.PENDING => 2,
        T_FRIEND.eStatus.NONE => 3,
        _ => m_Node_List.Length,
    };

    public void Setup(Menu_FriendWindow window, FRIEND_DATA friend)
    {
        (_menuFriendWindow, _friendData) = (window, friend);
        m_Node_User.Setup(friend.m_T_USER_PROFILE);
        Array.ForEach(m_Rank, place => place.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.ARENA_RANK, friend.m_ArenaRank));
        for (var i = 0; i < m_Node_List.Length; i++)
        {
            m_Node_List[i].Active = i == NodeType;
        }

        Array.ForEach(m_NeedsPlace, button => button.SetOpen(!AppManager.UserData.m_FRIEND_INFO.IsWakuMax));
        ShowFavorite();
        for (var i = 0; i < m_Hearts.Length; i++)
        {
            m_Hearts[i].Active = i < friend.m_T_FRIEND.m_Itimacy / PointsPerHeart;
        }

        ShowPresence(FriendPresence.Of(friend));
    }

    public void Click_Profile() => _menuFriendWindow.PopProfile(UserID);

    public void Click_SubMenu() => _menuFriendWindow.PopSubMenu(_friendData);

    public void Click_Friend_Favorite()
    {
        var friend = _friendData.m_T_FRIEND;
        AppManager.Audio.PlaySE(friend.m_Favorite != 0 ? eResSE.SE_CANCEL : eResSE.SE_SELECT_SIMPLE);
        friend.m_Favorite = friend.m_Favorite != 0 ? 0 : 1;
        ShowFavorite();
        _menuFriendWindow.SendFavorite(UserID, friend.m_Favorite != 0);
    }

    /// <summary>Sends a friend request, or accepts one.</summary>
    public void Click_Push() => _menuFriendWindow.Push(UserID);

    /// <summary>Withdraws a friend request, or declines one.</summary>
    public void Click_Pop() => _menuFriendWindow.Pop(UserID);

    private void ShowFavorite() => m_Star.Active = _friendData.m_T_FRIEND.m_Favorite != 0;

    private void ShowPresence(FriendPresence presence)
    {
        var isHere = presence.Kind != FriendPresence.eKind.AWAY;
        m_Lantern.Grey = isHere ? 0 : 1;
        m_Lantern.Tint = Rgba.White.WithAlpha(isHere ? 1 : 0.5f);
        m_Light.Active = isHere;
        m_Swords.Active = presence.Kind == FriendPresence.eKind.BATTLE;
        m_Node_State.Text = presence.Text;
        m_Node_State.Tint = m_StateColours[(int)presence.Kind];
    }
}
