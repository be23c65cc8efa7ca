using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>One of the tabs of <see cref="Pages"/>.</summary>
public sealed class Tab : Component
{
    /// <summary>Shown while the tab is selected.</summary>
    public Node m_On;

    public Badge m_Badge;

    /// <summary>Disabled tabs are grey and ignore taps.</summary>
    public void SetEnable(bool enable) => Util.SetBtnEnable(Node, enable);
}
