using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The common window for a text with buttons: errors, questions, notices of several pages.</summary>
public sealed class Menu_MessagePopup : Menu_PopupWindowBase
{
    public Node m_ButtonOK;
    public Node m_ButtonTap;

    /// <summary>The buttons of each mode, by <see cref="eMode"/>.</summary>
    public Node[] m_Nodes = [];

    public Label m_Title;
    public Label m_Message;

    public PlayerMark m_Player;

    // The captions of BUTTON_2 and GIVE_UP.
    public Label[] m_LeftCaptions = [];
    public Label[] m_RightCaptions = [];

    private readonly List<string> _messageList = [];
    private int _pushCount;
    private Action? _endCallback;
    private Action? _cancelCallback;
    private bool _closeAnim = true;
    private bool _closeEnable = true;
    private bool _androidBackEnable = true;
    private eResSE _okSound = eResSE.SE_OK;

    /// <summary>A notice can only be confirmed: the back key does the same as its button.</summary>
    private bool IsNotice => m_Nodes[(int)eMode.OK_TAP].Active;

    public enum eMode
    {
        /// <summary>Pages turned by a tap; the last one has an OK button.</summary>
        OK_TAP = 0,
        OK_CANCEL = 1,
        YES_NO = 2,

        /// <summary>Two buttons with captions set by the owner.</summary>
        BUTTON_2 = 3,
        MAINTENANCE = 4,
        UPDATE = 5,

        /// <summary>
        /// For what can't be undone: the red button on the left does it, the golden one on the right leaves all as it is. The owner sets
        /// captions that say so, unless it is a battle that is given up.
        /// </summary>
        GIVE_UP = 6,
        NUM = 7,
    }

    public void AddMessage(string text) => _messageList.Add(text);

    public void SetTitle(string title)
    {
        m_Title.Text = title;
        m_Title.Node.Parent!.Active = true;
    }

    public void SetMode(eMode mode)
    {
        for (var i = 0; i < m_Nodes.Length; i++)
        {
            m_Nodes[i].Active = i == (int)mode;
        }

        _closeEnable = mode is not (eMode.OK_TAP or eMode.MAINTENANCE or eMode.UPDATE);
    }

    /// <param name="closeAnim">If false, the owner closes the window.</param>
    public void SetFunc(Action? callback, bool closeAnim)
    {
        _endCallback = callback;
        _closeAnim = closeAnim;
    }

    /// <summary>Called when a question is answered with anything but the button that does what it asks. Notices don't use it.</summary>
    public void SetCancelFunc(Action? callback) => _cancelCallback = callback;

    public void SetOk_SE(eResSE se) => _okSound = se;

    /// <summary>Sets the captions of BUTTON_2 or GIVE_UP by the keys of their texts.</summary>
    public void SetCaptions(string left, string right)
    {
        Array.ForEach(m_LeftCaptions, caption => caption.Text = M_MESSAGE_MULTI_DICT.GetText(left));
        Array.ForEach(m_RightCaptions, caption => caption.Text = M_MESSAGE_MULTI_DICT.GetText(right));
    }

    /// <summary>Shows who the question is about, above its text.</summary>
    public void ShowPlayer(T_USER_PROFILE player)
    {
        const float belowPlayer = 44;
        m_Message.Node.LocalPosition -= new Vector3(0, belowPlayer, 0);
        m_Player.Node.Active = true;
        m_Player.Setup(player);
    }

    /// <summary>Whether a tap outside closes the window. Setting the mode resets it, so call this afterwards.</summary>
    public void SetCloseEnable(bool enable) => _closeEnable = enable;

    /// <summary>Whether the back key closes the window.</summary>
    public void SetAndroidBackEnable(bool enable) => _androidBackEnable = enable;

    public void ClickTap()
    {
        AppManager.Audio.PlaySE(eResSE.SE_CLICK);
        PushMessage();
    }

    public void ClickOk()
    {
        _endCallback?.Invoke();
        if (_closeAnim)
        {
            AnimClose(_okSound);
        }
        else
        {
            AppManager.Audio.PlaySE(_okSound);
        }
    }

    public override void ClickCancel()
    {
        _cancelCallback?.Invoke();
        base.ClickCancel();
    }

    public override void ClickClose()
    {
        if (!IsNotice)
        {
            _cancelCallback?.Invoke();
            base.ClickClose();
        }
        else if (m_ButtonTap.Active)
        {
            ClickTap();
        }
        else
        {
            ClickOk();
        }
    }

    public void ClickCloseOutWindow()
    {
        if (_closeEnable)
        {
            ClickClose();
        }
    }

    public override bool AndroidBack() => _androidBackEnable && base.AndroidBack();

    /// <summary>Opens the news page; the notice stays open.</summary>
    public void Click_Maintenance() => WebViewPopup.CreateWebViewPopup(Node.Parent!, "", "");

    /// <summary>Opens the page from which the server's players download the game, or else explains how to update; the notice stays open.</summary>
    public void ClickUpdate()
    {
        var page = M_MESSAGE_MULTI_DICT.FindUrl("appURL_Android");
        if (Util.IsWebPage(page))
        {
            Util.OpenWeb(page);
            return;
        }

        WebViewPopup.CreateWebViewPopup(
            Node.Parent!, M_MESSAGE_MULTI_DICT.FindUrl("webView_Update"), M_MESSAGE_MULTI_DICT.GetText("btnCom_Update"));
    }

    public void Click_Quit() => AppManager.Server.TaskForceQuit();

    protected override void OnCreate()
    {
        base.OnCreate();
        SetMode(eMode.OK_TAP);
    }

    protected override void OnStart() => PushMessage();

    private void PushMessage()
    {
        m_Message.Text = _messageList.ElementAtOrDefault(_pushCount) ?? RecordContext.Localized("メッセージないよ", "There is no message");
        _pushCount++;
        m_ButtonOK.Active = _pushCount >= _messageList.Count;
        m_ButtonTap.Active = !m_ButtonOK.ActiveInTree;
    }
}
