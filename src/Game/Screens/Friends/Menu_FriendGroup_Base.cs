using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A page of the friend window.</summary>
public abstract class Menu_FriendGroup_Base : Component
{
    public Menu_FriendWindow m_MenuFriendWindow;

    public FriendCircle Circle => m_MenuFriendWindow.Circle;

    /// <summary>The page is shown.</summary>
    public virtual void TaskRequest()
    {
    }

    /// <summary>The friends have been listed anew, or one has become something else.</summary>
    public virtual void ShowFriends()
    {
    }

    /// <summary>A player has become something else to this one.</summary>
    public virtual void MoveFriendData(FRIEND_DATA friend)
    {
    }

    /// <summary>Asks the server; pages get their answers also while another one is shown.</summary>
    public void Ask<T>(T call, Action<T> then)
        where T : AppServerTask => AppManager.Server.Ask(this, call, then);
}
