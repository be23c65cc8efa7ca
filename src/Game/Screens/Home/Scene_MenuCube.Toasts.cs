using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Short notices of the server, which wait in the settings until the player is home and has been told everything else.</content>
public sealed partial class Scene_MenuCube
{
    private bool m_ToastStart;
    private Menu_ToastContent m_ToastContent;

    /// <summary>A friend has sent something that the player hasn't seen yet.</summary>
    public static bool ToastFriend { get; set; }

    private void ExecToasts()
    {
        // While something else holds the home's windows, such as a lesson or a list of rewards, notices would lie on top of it.
        if (m_ToastStart && m_PopupNode == m_PopupNode_Org && !m_ToastContent.IsAlive() && AppPlayerPrefs.GetToastNum() > 0
            && AppPlayerPrefs.GetToastList() is { Count: > 0 } toasts)
        {
            m_ToastContent = Menu_ToastContent.Create(AppManager.GetPopupNode, toasts);
        }
    }
}
