using Quillmoor.Engine;
using Quillmoor.Records;
using static Quillmoor.Records.SERVER_TASK_FRIEND_TWITTER;

namespace Quillmoor.Game;

/// <summary>Finds players by their code, or among those that the player's linked account follows.</summary>
public sealed class Menu_FriendGroup_Find : Menu_FriendGroup_Base
{
    private const int Linked = 1;

    /// <summary>Seconds before asking the server again while its search is still running.</summary>
    private const float UpdateWait = 3;

    /// <summary>Hidden without a linked account, because only the code can be searched then.</summary>
    public Pages m_TabList;

    public Label m_Info;
    public TextField m_InputText;
    public Picture m_Btn_Find;
    public Menu_FriendListContent m_SearchContent;

    /// <summary>Shown when no player has this code.</summary>
    public Node m_Text_NotFound;

    public LongList m_List;
    public Node m_Text_Nothing;

    private FRIEND_DATA? _found;

    /// <summary>The code that was looked for last. Meanwhile the field may hold another text.</summary>
    private string _code = "";

    private List<FRIEND_DATA> _dataList = [];
    private Routine? _waiting;

    /// <summary>Searches again, because the relation to the player found may have changed. So may the linked account.</summary>
    public override void TaskRequest()
    {
        m_TabList.Node.Active = AppManager.UserData.m_T_USER_SNS.m_TwitterID != 0;
        if (!m_TabList.Node.Active)
        {
            m_TabList.Show(0);
        }

        if (_found is not null)
        {
            Find(_code);
        }

        Click_Tab(m_TabList.Current);
    }

    /// <summary>The players found may have accepted the player's request, or sent one.</summary>
    public override void ShowFriends()
    {
        if (_found is not null)
        {
            ShowFound(Now(_found));
        }

        if (_dataList.Count > 0)
        {
            _dataList = _dataList.ConvertAll(Now);
            ShowList();
        }
    }

    public void Click_Tab(int tab)
    {
        _waiting?.Stop();
        if (tab == Linked)
        {
            RequestLinked();
        }
    }

    /// <summary>The grey button can still be pressed: the tap itself may complete a code that an input method hasn't committed.</summary>
    public void OnValueChange() => Util.SetGrey(m_Btn_Find, m_InputText.Text.Length == 0);

    public void Click_Find()
    {
        if (m_InputText.Text.Length > 0)
        {
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
            Find(m_InputText.Text);
        }
    }

    protected override void OnCreate()
    {
        // Servers for development may also find players by other texts than their code.
        if (AppConfig.cServerType is not (eServerType.XQV or eServerType.CBT or eServerType.PROD))
        {
            m_InputText.Kind = TextKind.Any;
        }

        m_Info.Text = M_MESSAGE_MULTI_DICT.GetText(Deployment.IsPrivate ? "mesFriend_Find_Alone" : "mesFriend_Find_Info");
        ShowFound(null);
        m_TabList.Show(0);
        OnValueChange();
    }

    /// <summary>What the server last said about a player. No list contains relations that this version doesn't know.</summary>
    private FRIEND_DATA Now(FRIEND_DATA player)
    {
        if (Circle.FindFriendData(player.m_T_USER_PROFILE.m_UserID) is { } known)
        {
            return known;
        }

        if (Enum.IsDefined(player.m_T_FRIEND.m_Status))
        {
            player.m_T_FRIEND.m_Status = T_FRIEND.eStatus.NONE;
        }

        return player;
    }

    private void Find(string code)
    {
        _code = code;
        ShowFound(null);
        var call = new SERVER_TASK_FRIEND_FIND();
        call.RequestFind(code);
        Ask(call, answer =>
        {
            ShowFound(answer.m_FindList.FirstOrDefault());
            m_Text_NotFound.Active = _found is null;
        });
    }

    private void ShowFound(FRIEND_DATA? player)
    {
        _found = player;
        m_Text_NotFound.Active = false;
        m_SearchContent.Node.Active = player is not null;
        if (player is not null)
        {
            m_SearchContent.Setup(m_MenuFriendWindow, player);
        }
    }

    private void RequestLinked() => Ask(new SERVER_TASK_FRIEND_TWITTER { m_MaskOn = false }, answer =>
    {
        if (answer.m_FindList.Count > 0)
        {
            _dataList = answer.m_FindList;
        }

        ShowList();
        if (answer.m_Status == eTWITTER_F4F_UPDATE.PROCESSING)
        {
            _waiting?.Stop();
            _waiting = m_MenuFriendWindow.After(UpdateWait, AskAgain);
        }
    });

    /// <summary>Only continues while the page is visible.</summary>
    private void AskAgain()
    {
        if (m_TabList.Current == Linked && m_MenuFriendWindow.IsTab(this))
        {
            RequestLinked();
        }
    }

    private void ShowList()
    {
        m_Text_Nothing.Active = _dataList.Count == 0;
        m_List.Fill(_dataList, (Menu_FriendListContent row, FRIEND_DATA player) => row.Setup(m_MenuFriendWindow, player));
    }
}
