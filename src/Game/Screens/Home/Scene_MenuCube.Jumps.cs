namespace Quillmoor.Game;

/// <content>
/// The queue of jumps, such as "Tab:SHOP" or "Pop:Mission": the next one runs when the home is idle and no window is open. Jumps for the
/// next visit wait in the boot queue.
/// </content>
public sealed partial class Scene_MenuCube
{
    private static eMenu _bootMenu = eMenu.BATTLE;
    private static Queue<string> _bootQueue = new();

    private Queue<string> _queue = new();

    /// <summary>Sets the face on which the home opens next time.</summary>
    public static void SetBootMenu(eMenu face) => _bootMenu = face;

    /// <summary>Queues a jump for the next time the home opens.</summary>
    public static void SetBootQueue_Push(string entry) => _bootQueue.Enqueue(entry);

    public static void ClrBootMenu()
    {
        _bootMenu = eMenu.BATTLE;
        _bootQueue = new Queue<string>();
    }

    /// <summary>Whether a jump leads to a face or a window.</summary>
    public static bool IsJump(string entry) => entry.Split(':') switch
    {
        ["Tab", var name, ..] => FaceOf(name) is not null,
        ["Pop", var name, ..] => JumpAttribute.Exists(name),
        _ => false,
    };

    /// <summary>Call before leaving: the player returns to the same face, and to a window if one is named.</summary>
    public void PushBootMenu(string entry)
    {
        _bootMenu = (eMenu)Cube.Current;
        if (!string.IsNullOrEmpty(entry))
        {
            SetBootQueue_Push(entry);
        }
    }

    public void Queue_Push(string entry) => _queue.Enqueue(entry);

    /// <summary>Queues several jumps, separated by slashes.</summary>
    public void Queue_GoJump(string list)
    {
        foreach (var entry in list.Split('/'))
        {
            Queue_Push(entry);
        }
    }

    /// <summary>Follows a web page's link: "Menu.SHOP.Mission" closes all windows, turns to a face and opens a window there.</summary>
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

    /// <summary>Runs the next jump unless a window is open; returns false when none is left.</summary>
    public bool Queue_Exec()
    {
        if (_queue.Count == 0)
        {
            _toastStart = true;
            return false;
        }

        if (m_PopupNode.Children.Count == 0)
        {
            Queue_Call(_queue.Dequeue());
        }

        return true;
    }

    public void Queue_Call(string entry)
    {
        var words = entry.Split(':');
        var name = words.ElementAtOrDefault(1) ?? "";
        switch (words[0])
        {
            case "Tab" when FaceOf(name) is { } face:
                SetChangeMenuTab(face);
                break;
            case "Pop" when JumpAttribute.Run(this, name, new JumpWords([.. words.Skip(2)])):
                break;
            case "Tab" when name != "MODE":
            case "Pop":
            case "Scene" when name != "Scenario":
                // An unknown jump gives way to the next one. "Tab:MODE" and "Scene:Scenario" are known, but lead nowhere.
                Queue_Exec();
                break;
        }
    }

    private static eMenu? FaceOf(string name) =>
        Enum.TryParse<eMenu>(name, out var face) && face is >= eMenu.TEAM and < eMenu.NUM && face.ToString() == name ? face : null;
}
