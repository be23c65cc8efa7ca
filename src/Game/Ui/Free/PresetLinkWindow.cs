using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Gives another node the scale of this one.</summary>
public sealed class PresetLinkWindow : Component
{
    public Node m_Link;

    protected override void OnStep() => m_Link.LocalScale = Node.LocalScale;
}
