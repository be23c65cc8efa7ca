using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Copies this node's scale to another node.</summary>
public sealed class PresetLinkWindow : Component
{
    public Node m_Link;

    protected override void OnStep() => m_Link.LocalScale = Node.LocalScale;
}
