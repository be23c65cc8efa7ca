using System.Globalization;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;
using static Quillmoor.Game.FriendCircle;

namespace Quillmoor.Game;

/// <summary>The player's friends, and the friend requests sent and received.</summary>
public sealed class Menu_FriendGroup_List : Menu_FriendGroup_Base
{
    /// <summary>Message keys for each list: for the number of players, and for an empty list.</summary>
    private static readonly (string Count, string Nobody)[] Texts =
    [
        ("mesFriend_List_02_01", "mesFriend_List_Nothing"),
        ("mesFriend_List_02_02", "mesFriend_Application_Nothing"),
        ("mesFriend_List_02_03", "mesFriend_Approval_Nothing"),
    ];

    public Pages m_TabList;

    /// <summary>One list per tab.</summary>
    public LongList[] m_Lists = [];

    /// <summary>Shown in place of an empty list.</summary>
    public Node m_Nothing;

    public Label m_Text_Nothing;

    /// <summary>Opens the search; hidden in the lists of friend requests.</summary>
    public Node m_Btn_Find;

    public Label m_NumText;
    public Dropdown m_DropDown;

    /// <summary>For friends who are online.</summary>
    public Menu_EmblemContent[] m_Seats = [];

    private eTAB_LIST Shown => (eTAB_LIST)m_TabList.Current;

    public override void TaskRequest() => SetupContent();

    public override void ShowFriends() => SetupContent();

    public void Click_Tab(int tab) => SetupContent();

    public void Click_Sort(int order)
    {
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        SetupContent();
    }

    public void ClickFind() => m_MenuFriendWindow.GoToSearch();

    protected override void OnCreate()
    {
        var choices = Enumerable.Range(1, AppGlobalParam.m_IsOpenCompetitions ? 4 : 3);
        m_DropDown.SetOptions(choices.Select(
            number => M_MESSAGE_MULTI_DICT.GetText(string.Create(CultureInfo.InvariantCulture, $"mesFriend_List_DropMenu_{number:D2}"))));
    }

    private void SetupContent()
    {
        if (!m_MenuFriendWindow.IsTab(this))
        {
            return;
        }

        var friends = Circle.InOrder(Shown, (eSort)m_DropDown.Value).ToArray();
        m_Lists[(int)Shown].Fill(friends, (Menu_FriendListContent row, FRIEND_DATA friend) => row.Setup(m_MenuFriendWindow, friend));
        m_NumText.Text = M_MESSAGE_MULTI_DICT.GetText(Texts[(int)Shown].Count, friends.Length);
        m_Nothing.Active = friends.Length == 0;
        m_Btn_Find.Active = Shown == eTAB_LIST.FRIEND;
        m_Text_Nothing.Text = M_MESSAGE_MULTI_DICT.GetText(Texts[(int)Shown].Nobody);
        m_TabList.Tabs[(int)eTAB_LIST.PENDING].m_Badge.Set(Circle.Count(eTAB_LIST.PENDING));
        ShowWhoIsHere();
    }

    private void ShowWhoIsHere()
    {
        var here = Circle.Online.ToArray();
        for (var i = 0; i < m_Seats.Length; i++)
        {
            m_Seats[i].Node.Active = i < here.Length;
            if (i < here.Length)
            {
                m_Seats[i].SetupNoResponse(here[i].m_T_USER_PROFILE);
            }
        }
    }
}
