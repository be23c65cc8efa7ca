using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A page of the friends' window.</summary>
public abstract class Menu_FriendGroup_Base : Component
{
    public Menu_FriendWindow m_MenuFriendWindow;

    public FriendCircle Circle => m_MenuFriendWindow.Circle;

    /// <summary>Called when the page is shown.</summary>
    public virtual void TaskRequest()
    {
    }

    /// <summary>Called when the list of friends was reloaded or has changed.</summary>
    public virtual void ShowFriends()
    {
    }

    /// <summary>Sends a request to the server. The response is handled even while another page is shown.</summary>
    public void Ask<T>(T call, Action<T> then)
        where T : AppServerTask => AppManager.Server.Ask(this, call, then);
}
