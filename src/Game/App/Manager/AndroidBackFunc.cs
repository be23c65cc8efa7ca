using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A handler for the back key, valid while its owner is alive. It returns whether it did anything.</summary>
public sealed record AndroidBackFunc(Node m_Ref, Func<bool>? m_Func)
{
    /// <summary>A destroyed owner is equal to null.</summary>
    public bool IsOwner(Node? node) => node.IsAlive() ? m_Ref == node : !m_Ref.IsAlive();

    public bool ExecFunc() => m_Func is not null && m_Func();
}
