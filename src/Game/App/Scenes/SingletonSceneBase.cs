using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Base of all scene controllers. After the scene's set-up and the loads it queued are done, the curtain opens, and the scene's own steps
/// begin.
/// </summary>
[StepOrder(StepOrders.Scene)]
public abstract class SingletonSceneBase<T> : Component, IScenePopups, IHoldsPlayer
    where T : Component
{
    /// <summary>File name of the scene's music; empty keeps the current music.</summary>
    public string m_BgmName = "";

    /// <summary>Reports to the server more often that the player is online.</summary>
    public bool m_NetworkCheckSpeed;

    /// <summary>The parent of the scene's own windows; see <see cref="GetPopupNode"/> for the current one.</summary>
    public Node m_PopupNode;

    /// <summary>Starts the scene's steps while the curtain is still closed.</summary>
    public bool m_FadeSkipFlag;

    private static T? _instance;

    /// <summary>The nodes given to <see cref="SetPopupNode"/>, the latest last.</summary>
    private readonly List<Node> _popupHolders = [];

    private eBaseSTEP _baseStep = eBaseSTEP.INIT;
    private bool _isUpdateTold;

    public enum eBaseSTEP
    {
        INIT = 0,
        WAIT_BUSY = 1,
        FADE_IN = 2,
        FADE_WAIT = 3,
        EXEC = 4,
        EXIT = 5,
    }

    public static T Instance => _instance.IsAlive() ? _instance : _instance = Engine.World.Current.FindFirst<T>()
        ?? throw new InvalidOperationException(typeof(T).Name + " is needed.");

    public static bool IsInstance => _instance.IsAlive();

    public bool IsStepExec => _baseStep == eBaseSTEP.EXEC;

    public Node GetPopupNode() => _popupHolders.FindLast(holder => holder.IsAlive()) ?? m_PopupNode;

    public void SetPopupNode(Node node)
    {
        LeavePopupNode(node);
        _popupHolders.Add(node);
    }

    public void LeavePopupNode(Node node) => _popupHolders.Remove(node);

    /// <summary>Whether the player is logged in and all shared services are ready.</summary>
    public static bool CheckLogin() => AppManager.Instance.IsQuery() && AppManager.GameData.IsLoadStateOK();

    public virtual bool AndroidBack() => false;

    public virtual void RefreshAll()
    {
    }

    /// <summary>Sets up the scene; called every frame until it returns true.</summary>
    public virtual bool InitScene() => CheckLogin();

    /// <summary>The scene's step in every frame once the curtain is open.</summary>
    public virtual void ExecScene()
    {
    }

    /// <summary>
    /// True when the game must restart or end: the server has another version or other data, or the program has run too long. The player is
    /// told once; the scene must not continue its normal work.
    /// </summary>
    public bool CheckUpdateCashCtrl()
    {
        if (_isUpdateTold)
        {
            return true;
        }

        const int told = 99;
        var signal = AppServerUtil.gUpdate_CASH_CTRL;
        switch (signal)
        {
            case < 1 when !AppDateTime.IsCheckAgingTime():
                return false;
            case < 1:
                ShowReset("dat00002");
                break;
            case 1:
                var version = VersionManager.Text(AppServerUtil.gCASH_CTRL_SRC);
                var message = M_MESSAGE_MULTI_DICT.GetText("mesStart_UpdateExists", version);
                AppManager.Instance.ErrorMessage(Menu_MessagePopup.eMode.UPDATE, message, eRecoveryMode.QUIT);
                break;
            case 2:
                ShowReset("dat00001");
                break;
            case 3:
                ShowReset("mesStart_ServerOlder");
                break;
        }

        AppServerUtil.gUpdate_CASH_CTRL = signal < 1 ? signal : told;
        _isUpdateTold = true;
        return true;
    }

    public void CBT_Forum_Questionnaire() => OutsidePages.Open(OutsidePages.Questionnaire);

    public void CBT_Forum_Failure() => OutsidePages.Open(OutsidePages.Failure);

    public Node PopupWindow(string template, Node? parent = null) => Menu_PopupWindowBase.CreatePrefab(OrPopupNode(parent), template);

    /// <summary>Opens a page of the game's own sites; without an address the news.</summary>
    public WebViewPopup PopupWebViewCore(Node? parent, string address, string title) =>
        WebViewPopup.CreateWebViewPopup(OrPopupNode(parent), address, title);

    /// <summary>Creates an effect from the bundle; it is activated only after it was positioned.</summary>
    public Node? PopupEffect(string effect, Node? parent = null)
    {
        var node = AppManager.Resource.Scene_Effect(effect);
        if (node is null)
        {
            return null;
        }

        var active = node.Active;
        node.Active = false;
        Util.SetParentAndLayer(node, OrPopupNode(parent));
        node.LocalPosition = default;
        node.Active = active;
        return node;
    }

    protected override void OnCreate() => _instance = Engine.World.Current.FindFirst<T>();

    protected override void OnStart()
    {
        AppManager.Instance.PushAndroidBackFunc(new AndroidBackFunc(Node, () => IsStepExec && AndroidBack()));
        AppManager.Server.NetwarkCheckTimeSpeed(m_NetworkCheckSpeed);
    }

    protected override void OnStep()
    {
        switch (_baseStep)
        {
            case eBaseSTEP.INIT:
                if (InitScene())
                {
                    PlaySceneMusic();
                    _baseStep = eBaseSTEP.WAIT_BUSY;
                }

                break;
            case eBaseSTEP.WAIT_BUSY:
                if (!AssetBundleSystem.IsBusy())
                {
                    _baseStep = m_FadeSkipFlag ? eBaseSTEP.EXEC : eBaseSTEP.FADE_IN;
                }

                break;
            case eBaseSTEP.FADE_IN:
                AppManager.Instance.FadeIn(AppManager.FADE_DEF_TIME);
                _baseStep = eBaseSTEP.FADE_WAIT;
                break;
            case eBaseSTEP.FADE_WAIT:
                if (!AppManager.Instance.IsFade())
                {
                    _baseStep = eBaseSTEP.EXEC;
                }

                break;
            case eBaseSTEP.EXEC:
                ExecScene();
                break;
        }
    }

    protected override void OnDestroy() => _instance = null;

    /// <summary>
    /// For a set-up that runs as a routine: true when it has completed. If it failed, the player is returned to the start.
    /// </summary>
    protected static bool IsThrough(Routine setUp)
    {
        if (setUp.HasFailed)
        {
            AppManager.Instance.GiveUpScene();
        }

        return !setUp.IsRunning && !setUp.HasFailed;
    }

    private static void ShowReset(string key) =>
        AppManager.Instance.ErrorMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText(key), eRecoveryMode.RESET);

    private Node OrPopupNode(Node? parent) => parent.IsAlive() ? parent : GetPopupNode();

    private void PlaySceneMusic()
    {
        if (m_BgmName.Length > 0 && AppManager.Audio.GetNameBGM() != m_BgmName)
        {
            AppManager.Audio.PlayBGM(AppManager.Resource.LoadAudioOnce("Sound/BGM/" + m_BgmName));
        }
    }
}
