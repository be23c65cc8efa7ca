using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Short notices of the server, which wait in the settings until the player is home and has been told everything else.</content>
public sealed partial class Scene_MenuCube
{
    /// <summary>Seconds until what friends did is known at the latest: a friend who calls to battle waits, and nothing wakes a desktop.</summary>
    private const float NoticeTime = 10;

    private bool _toastStart;
    private Menu_ToastContent _toastContent;

    /// <summary>A friend has sent something that the player hasn't seen yet.</summary>
    public static bool ToastFriend { get; set; }

    /// <summary>Something else, such as a lesson, a hint or a list of rewards, holds the home's windows: what would open now belongs to it.</summary>
    public bool IsHeld => GetPopupNode() != m_PopupNode;

    private void ExecToasts()
    {
        AppManager.Server.NetwarkCheckTimeCall(NoticeTime);

        // Notices would lie on top of whatever holds the home.
        if (_toastStart && !IsHeld && !_toastContent.IsAlive() && AppPlayerPrefs.GetToastNum() > 0
            && AppPlayerPrefs.GetToastList() is { Count: > 0 } toasts)
        {
            _toastContent = Menu_ToastContent.Create(AppManager.GetPopupNode, toasts);
        }
    }
}
