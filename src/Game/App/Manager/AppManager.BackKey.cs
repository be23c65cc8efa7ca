using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>The back key goes to whoever opened last.</content>
public sealed partial class AppManager
{
    public AppBackKeyUnable m_BackKeyUnable;

    private readonly List<AndroidBackFunc> m_StackFunc = [];
    private bool m_AndroidBackEnable;

    public void PushAndroidBackFunc(AndroidBackFunc entry) => m_StackFunc.Add(entry);

    /// <summary>Removes an owner's entries; without an owner, those whose owners are gone.</summary>
    public void PopAndroidBackFunc(Node owner) => m_StackFunc.RemoveAll(e => e.IsOwner(owner));

    public void ClearAndroidBackFunc() => m_StackFunc.Clear();

    public void SetAndroidBackEnable(bool enable) => m_AndroidBackEnable = enable;

    /// <summary>Calls the topmost handler in the frame of the release; when nobody answers, the player sees so.</summary>
    public void ExecAndroidBackFunc()
    {
        if (!Devices.BackReleased)
        {
            return;
        }

        if (m_AndroidBackEnable && m_Server.IsTaskEnd())
        {
            PopAndroidBackFunc(null);
            if (m_StackFunc.Count > 0 && m_StackFunc[^1].ExecFunc())
            {
                return;
            }
        }

        m_BackKeyUnable.SetDisp();
    }
}
