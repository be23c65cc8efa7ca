using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Sends the back key to the frontmost element: an explanation, an open list, or else the handler added last.</content>
public sealed partial class AppManager
{
    public AppBackKeyUnable m_BackKeyUnable;

    private readonly List<AndroidBackFunc> _backKeyStack = [];
    private bool _androidBackEnable;

    /// <summary>Adds a handler, which is removed by itself when its owner is destroyed.</summary>
    public void PushAndroidBackFunc(AndroidBackFunc entry)
    {
        PopAndroidBackFunc(null);
        _backKeyStack.Add(entry);
    }

    /// <summary>Removes an owner's handlers; for null, those whose owners were destroyed.</summary>
    public void PopAndroidBackFunc(Node? owner) => _backKeyStack.RemoveAll(e => e.IsOwner(owner));

    public void ClearAndroidBackFunc() => _backKeyStack.Clear();

    public void SetAndroidBackEnable(bool enable) => _androidBackEnable = enable;

    /// <summary>Calls the topmost handler when the key was released; if none reacts, the player is shown that.</summary>
    public void ExecAndroidBackFunc()
    {
        if (!Devices.BackReleased)
        {
            return;
        }

        if (!_androidBackEnable || !(CloseExplanation() || CloseOpenList() || CallTopBackHandler()))
        {
            m_BackKeyUnable.SetDisp();
        }
    }

    private bool CloseExplanation()
    {
        var isOpen = m_HelpWindow.Active;
        m_HelpWindow.Get<HelpWindow>().CloseWindow();
        return isOpen;
    }

    private bool CloseOpenList()
    {
        var list = World.FindAll<Dropdown>().FirstOrDefault(dropdown => dropdown.IsOpen);
        list?.Close();
        return list is not null;
    }

    private bool CallTopBackHandler()
    {
        PopAndroidBackFunc(null);
        return _backKeyStack.Count > 0 && IsWithinReach(_backKeyStack[^1].m_Ref) && _backKeyStack[^1].ExecFunc();
    }

    /// <summary>The back key reaches only what taps can reach.</summary>
    private bool IsWithinReach(Node owner) => !IsClickMask() || owner.IsWithin(m_PopupNode);
}
