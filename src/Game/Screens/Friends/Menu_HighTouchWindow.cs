using Quillmoor.Engine;
using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Game;

/// <summary>High fives with friends: shows paws that meet, and coins for every greeting since the last time.</summary>
[UsesAnimation("Menu_HighTouchWindow", At = "Window/Stage", Sets = "friend more")]
public sealed class Menu_HighTouchWindow : Menu_PopupWindowBase
{
    private const int MostClaps = 5;

    /// <summary>From this number of greetings on, all effects are shown.</summary>
    private const int ManyTouches = 41;

    /// <summary>The question, hidden when the paws meet.</summary>
    public Node m_Body;

    public Node m_Node_Friend;
    public Node m_Node_NoFriend;

    /// <summary>Shows the coins received.</summary>
    public Node m_Coin_Production;

    public Animator m_Animator;
    public Node m_Coin;
    public Label m_Number;
    public Label m_Message;
    public MessageLabel m_Question;
    public MessageLabel m_BtnMessage;
    public SoundClip m_HighTouchSE;

    /// <summary>The first one is for any greeting, the others for many.</summary>
    public Node[] m_Effects = [];

    public Menu_EmblemContent[] m_Faces = [];

    private int _claps;

    private static bool HasFriends => AppManager.UserData.m_FRIEND_INFO.m_NumFrined > 0;

    public void Click_OK() => Ask(new SERVER_TASK_FRIEND_TOUCH(), Show);

    /// <summary>
    /// Called when two paws meet. There is one clap per friend, up to a maximum, each a little faster than the one before.
    /// </summary>
    public void Clap()
    {
        const float sooner = 0.12f;
        AppManager.Audio.PlaySE(m_HighTouchSE);
        _claps++;
        var isMore = _claps < Math.Min(AppManager.UserData.m_FRIEND_INFO.m_NumFrined, MostClaps);
        m_Animator.SetBool("more", isMore);
        m_Animator.Speed = isMore ? 1 + (_claps * sooner) : 1;
    }

    /// <summary>The window can't be closed during the animation.</summary>
    public override void ClickClose()
    {
        if (m_Body.Active)
        {
            base.ClickClose();
        }
    }

    public void Click_Tap() => AnimClose(eResSE.SE_NUM);

    protected override void OnCreate()
    {
        base.OnCreate();

        // It greets the player before the home is seen; the friends' faces may come a moment later.
        SetTaskWait(false);
        m_Node_Friend.Active = HasFriends;
        m_Node_NoFriend.Active = !HasFriends;
        m_Coin_Production.Active = false;
        ShowFaces([]);
    }

    protected override void OnStart()
    {
        m_Question.SetLabel(HasFriends ? "mesFriend_Com_HiTouch_01" : "mesFriend_Com_HiTouch_02");
        m_BtnMessage.SetLabel(HasFriends ? "btnFriend_HighTouch" : "btnCom_Ok");
        Ask(new SERVER_TASK_FRIEND_LIST { m_MaskOn = false }, answer => ShowFaces(answer.m_FriendList));
    }

    private void ShowFaces(List<FRIEND_DATA> friends)
    {
        for (var i = 0; i < m_Faces.Length; i++)
        {
            m_Faces[i].Node.Active = i < friends.Count;
            if (i < friends.Count)
            {
                m_Faces[i].SetupNoResponse(friends[i].m_T_USER_PROFILE);
            }
        }
    }

    private void Show(SERVER_TASK_FRIEND_TOUCH answer)
    {
        AppManager.UserData.SetNewsFlag(NEWS_FLAG_HIGH_TOUCH_POP, on: false);
        if (!HasFriends && answer.m_HighTouchNum == 0)
        {
            AnimClose(eResSE.SE_NUM);
            return;
        }

        m_Body.Active = false;
        m_Coin_Production.Active = true;
        m_Coin.Active = m_Number.Node.Active = answer.m_HighTouchBonusNum > 0;
        m_Number.Text = TextFormat.Fill("x{0}", answer.m_HighTouchBonusNum);
        m_Message.Text = M_MESSAGE_MULTI_DICT.GetText(
            answer.m_HighTouchNum > 0 ? "mesFriend_Com_HiTouch_03" : "mesFriend_Com_HiTouch_04",
            answer.m_HighTouchNum, answer.m_HighTouchBonusNum);
        for (var i = 0; i < m_Effects.Length; i++)
        {
            m_Effects[i].Active = answer.m_HighTouchNum >= (i == 0 ? 1 : ManyTouches);
        }

        m_Animator.SetBool("friend", true);
        Scene_MenuCube.Instance.RefreshAll();
    }
}
