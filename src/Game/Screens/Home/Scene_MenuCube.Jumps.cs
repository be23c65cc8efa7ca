namespace Quillmoor.Game;

/// <content>
/// The queue of jumps, such as "Tab:SHOP" or "Pop:Mission": one runs whenever the home rests and no window is open. What is left for the
/// next visit waits in the boot queue.
/// </content>
public sealed partial class Scene_MenuCube
{
    private static eMenu s_BootMenu = eMenu.BATTLE;
    private static Queue<string> s_BootQueue = new();

    private Queue<string> m_Queue = new();

    /// <summary>The face on which the next home opens.</summary>
    public static void SetBootMenu(eMenu face) => s_BootMenu = face;

    /// <summary>A jump that the next home begins with.</summary>
    public static void SetBootQueue_Push(string entry) => s_BootQueue.Enqueue(entry);

    public static void ClrBootMenu()
    {
        s_BootMenu = eMenu.BATTLE;
        s_BootQueue = new Queue<string>();
    }

    /// <summary>Called before leaving: the player comes back to the same face, and to a window if one is named.</summary>
    public void PushBootMenu(string entry)
    {
        s_BootMenu = (eMenu)m_CubeMenuIndex;
        if (!string.IsNullOrEmpty(entry))
        {
            SetBootQueue_Push(entry);
        }
    }

    public void Queue_Push(string entry) => m_Queue.Enqueue(entry);

    /// <summary>Several jumps, with slashes between them.</summary>
    public void Queue_GoJump(string list)
    {
        foreach (var entry in list.Split('/'))
        {
            Queue_Push(entry);
        }
    }

    /// <summary>A page leads on into the menu: "Menu.SHOP.Mission" closes all windows, turns to a face and opens a window there.</summary>
    public void Queue_Message(string message)
    {
        var words = message.Split('.');
        if (words[0] != "Menu")
        {
            return;
        }

        PopupNode_CloseAll();
        if (words.Length > 1)
        {
            Queue_Push("Tab:" + words[1]);
        }

        if (words.Length > 2)
        {
            Queue_Push("Pop:" + words[2]);
        }
    }

    /// <summary>Runs the next jump unless a window is open; false when none is left.</summary>
    public bool Queue_Exec()
    {
        if (m_Queue.Count == 0)
        {
            m_ToastStart = true;
            return false;
        }

        if (m_PopupNode_Org.Children.Count == 0)
        {
            Queue_Call(m_Queue.Dequeue());
        }

        return true;
    }

    public void Queue_Call(string entry)
    {
        var words = entry.Split(':');
        var name = words.ElementAtOrDefault(1) ?? "";
        switch (words[0])
        {
            case "Tab" when Enum.TryParse<eMenu>(name, out var face) && face.ToString() == name && face != eMenu.NUM:
                SetChangeMenuTab(face);
                break;
            case "Pop" when JumpAttribute.Run(this, name, new JumpWords([.. words.Skip(2)])):
                break;
            case "Tab" when name != "MODE":
            case "Pop":
            case "Scene" when name != "Scenario":
                Queue_Exec();
                break;
        }
    }
}
