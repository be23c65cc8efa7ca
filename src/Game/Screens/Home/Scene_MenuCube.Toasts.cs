using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Short notices of the server, which wait in the settings until the player is home and has been told everything else.</content>
public sealed partial class Scene_MenuCube
{
    /// <summary>Seconds until what friends did is known at the latest: a friend who calls to battle waits, and nothing wakes a desktop.</summary>
    private const float NoticeTime = 10;

    private bool m_ToastStart;
    private Menu_ToastContent m_ToastContent;

    /// <summary>A friend has sent something that the player hasn't seen yet.</summary>
    public static bool ToastFriend { get; set; }

    private void ExecToasts()
    {
        AppManager.Server.NetwarkCheckTimeCall(NoticeTime);

        // While something else holds the home's windows, such as a lesson or a list of rewards, notices would lie on top of it.
        if (m_ToastStart && m_PopupNode == m_PopupNode_Org && !m_ToastContent.IsAlive() && AppPlayerPrefs.GetToastNum() > 0
            && AppPlayerPrefs.GetToastList() is { Count: > 0 } toasts)
        {
            m_ToastContent = Menu_ToastContent.Create(AppManager.GetPopupNode, toasts);
        }
    }
}
