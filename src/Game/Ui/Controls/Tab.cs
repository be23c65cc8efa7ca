using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>One of the tabs of <see cref="Pages"/>.</summary>
public sealed class Tab : Component
{
    /// <summary>The face of the chosen tab.</summary>
    public Node m_On;

    public Badge m_Badge;

    /// <summary>What can't be chosen is grey and takes no taps.</summary>
    public void SetEnable(bool enable) => Util.SetBtnEnable(Node, enable);
}
