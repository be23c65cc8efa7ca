using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A banner that slides in at the top and shows the server's notices, one after another.</summary>
public sealed class Menu_ToastContent : Component
{
    private const float InTime = 0.3f;
    private const float ShowTime = 5;
    private const float OutTime = 0.2f;

    /// <summary>The sliding part.</summary>
    public Group m_CanvasGroup;

    public Label m_Text_Message;

    /// <summary>Opens the friends' window.</summary>
    public Node m_Btn_Go;

    public Node m_Btn_Close;

    /// <summary>Distance from the lower edge in pixels when the banner is shown there.</summary>
    public float m_Height = 128;

    /// <summary>How far above its final position the banner starts.</summary>
    public float m_PosStartY = 100;

    private eState _state;
    private double _timer;
    private IReadOnlyList<Menu_ToastData> _toastList;
    private int _toastIndex;
    private bool _isWayOpen;

    private enum eState
    {
        IN = 0,
        LOOP = 1,
        OUT = 2,
        END = 3,
    }

    private static bool IsFriendWindow => Menu_FriendWindow.Opened is not null;

    /// <summary>Whether the friends' window can be opened and will stay open.</summary>
    private static bool CanGo => !IsFriendWindow && Scene_MenuCube.IsInstance && !Scene_MenuCube.Instance.IsHeld;

    /// <param name="toasts">At least one.</param>
    public static Menu_ToastContent Create(Node parent, IReadOnlyList<Menu_ToastData> toasts)
    {
        var node = AppManager.Resource.Global_Prefab(nameof(Menu_ToastContent));
        Util.SetParentAndLayer(node, parent);
        var content = node.Get<Menu_ToastContent>();
        content.Setup(toasts);
        return content;
    }

    public void Setup(IReadOnlyList<Menu_ToastData> toasts)
    {
        _toastList = toasts;
        ChooseEdge();
        Place(m_PosStartY, 0);
        Scene_MenuCube.ToastFriend = !IsFriendWindow;
        Menu_FriendWindow.Opened?.TakeNotice();
        if (Scene_MenuCube.IsInstance)
        {
            Scene_MenuCube.Instance.UpdateMenuBatch();
        }

        m_Btn_Go.Active = toasts[0].m_IsEnableGoButton;
        Util.SetBtnEnable(m_Btn_Go, false);
        ShowNext();
    }

    /// <summary>Removes the banner; notices that it hasn't shown yet wait until the player is home again.</summary>
    public void PutOff()
    {
        foreach (var toast in _toastList.Skip(_toastIndex))
        {
            AppPlayerPrefs.AddToastData(toast);
        }

        AppPlayerPrefs.SaveData();
        Node.Destroy();
    }

    /// <summary>Shows the next notice, or closes after the last one; also called when the time is up.</summary>
    public void Click_Close()
    {
        if (_toastIndex < _toastList.Count)
        {
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
            ShowNext();
        }
        else
        {
            AppManager.Audio.PlaySE(eResSE.SE_CANCEL);
            SetOut();
        }
    }

    public void Click_Jump()
    {
        // The notice lies above the veil. A window that waits for the server must not be closed, or nobody would take its answer.
        if (!Scene_MenuCube.IsInstance || AppManager.Instance.IsClickMask())
        {
            return;
        }

        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        if (CanGo)
        {
            Scene_MenuCube.Instance.PopupNode_CloseAll();
            Scene_MenuCube.Instance.PopFriendWindow();
        }

        SetOut();
    }

    protected override void OnStep()
    {
        ChooseEdge();
        var time = Time.Since(_timer);
        switch (_state)
        {
            case eState.IN when time < InTime:
                Place((1 - Util.easeOutCubic(time / InTime, 0, 1, 1)) * m_PosStartY, time / InTime);
                break;
            case eState.IN:
                _state = eState.LOOP;
                _timer = Time.Now;
                Place(0, 1);
                break;
            case eState.LOOP when time >= ShowTime:
                Click_Close();
                break;
            case eState.LOOP when _isWayOpen != CanGo:
                _isWayOpen = CanGo;
                Util.SetBtnEnable(m_Btn_Go, _isWayOpen);
                break;
            case eState.OUT when time < OutTime:
                m_CanvasGroup.Opacity = 1 - (time / OutTime);
                break;
            case eState.OUT:
                _state = eState.END;
                Node.Destroy();
                break;
        }
    }

    private void ShowNext()
    {
        m_Text_Message.Text = _toastList[_toastIndex].m_Message;
        _toastIndex++;
        _timer = Time.Now;
    }

    private void SetOut()
    {
        m_CanvasGroup.TakesTaps = false;
        _state = eState.OUT;
        _timer = Time.Now;
    }

    /// <summary>The friends' window has its tabs at the top, and players may want to use them after a notice.</summary>
    private void ChooseEdge() => Node.LocalPosition = IsFriendWindow
        ? ScreenFit.GetFitPos(ScreenFit.eFitType.BOTTOM) + new Vector3(0, m_Height / ReferenceScreen.PixelsPerUnit, 0)
        : ScreenFit.GetFitPos(ScreenFit.eFitType.TOP);

    private void Place(float y, float opacity)
    {
        m_CanvasGroup.Node.LocalPosition = new Vector3(0, y, 0);
        m_CanvasGroup.Opacity = opacity;
    }
}
