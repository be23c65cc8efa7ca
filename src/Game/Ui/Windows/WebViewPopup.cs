using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Shows the news, terms and help: pages of the game's own sites. The window opens when its page has loaded, or without it after a while.
/// </summary>
public sealed class WebViewPopup : Menu_PopupWindowBase
{
    public Node m_Loading;
    public Label m_Title;

    /// <summary>Shows what went wrong.</summary>
    public Label m_WebUrlText;

    public PageView m_WebViewGame;
    public Node m_BackBtn;

    private eState _state;
    private float _safeTimer = 3;

    public enum eState
    {
        NONE = 0,
        OPEN = 1,
        ERROR = 2,
    }

    /// <param name="address">Opens the news if empty.</param>
    public static WebViewPopup CreateWebViewPopup(Node parent, string address, string title)
    {
        var popup = Util.Create<WebViewPopup>(parent);
        popup.Setup(address, title);
        return popup;
    }

    public void Setup(string address, string title)
    {
        SetBackColor(Rgba.Black);
        m_Title.Text = string.IsNullOrEmpty(title) ? M_MESSAGE_MULTI_DICT.GetText("win00000") : title;
        SetTaskWait(false);
        SetForceBlock(true);
        m_WebUrlText.Node.Active = false;
        m_BackBtn.Active = false;
        m_WebViewGame.HasMenu = ScreenCalls.GoInMenu is not null;
        m_WebViewGame.Loaded += CallbackOnLoad;
        m_WebViewGame.Failed += CallbackOnError;
        m_WebViewGame.Told += CallbackMessage;
        m_WebViewGame.Load(AppNameRule.GetURL_Path(string.IsNullOrEmpty(address) ? M_MESSAGE_MULTI_DICT.FindUrl("webView_News") : address));
    }

    public void ClickBack() => m_WebViewGame.GoBack();

    protected override void OnStep()
    {
        if (IsForceBlock())
        {
            _safeTimer -= Time.Delta;
            if (_safeTimer <= 0)
            {
                SetForceBlock(false);
            }
        }

        m_BackBtn.Active = m_WebViewGame.CanGoBack;
    }

    private void CallbackOnLoad()
    {
        _state = eState.OPEN;
        m_Loading.Active = false;
        m_WebUrlText.Node.Active = false;
        SetForceBlock(false);
    }

    private void CallbackOnError(string error)
    {
        Log.Warning($"A page can't be shown: {error}");
        m_Loading.Active = false;
        SetForceBlock(false);
        var trouble = ServerTrouble.Describe(AppConfigError.MakeErrorCode("W", 1));
        if (_state == eState.OPEN)
        {
            // The last page stays.
            AppManager.Instance.PopupMessage(Menu_MessagePopup.eMode.OK_TAP, trouble);
            return;
        }

        _state = eState.ERROR;
        m_WebUrlText.Text = trouble;
        m_WebUrlText.Node.Active = true;
    }

    /// <summary>Handles messages from pages: they open a place in the menu, a web page or a mail to the support.</summary>
    private static void CallbackMessage(string message)
    {
        var (what, about) = message.Split('.', 2) is [var first, var rest] ? (first, Uri.UnescapeDataString(rest)) : (message, "");
        switch (what)
        {
            case "Menu":
                ScreenCalls.GoInMenu?.Invoke(message);
                break;
            case "Web":
                Util.OpenWeb(about);
                break;
            case "SendMail":
                Util.OpenMail(about);
                break;
        }
    }
}
