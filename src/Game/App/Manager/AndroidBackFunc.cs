using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Who answers the back key, for as long as its owner lives. The handler says whether it did anything.</summary>
public sealed record AndroidBackFunc(Node m_Ref, Func<bool> m_Func)
{
    /// <summary>A destroyed owner equals none.</summary>
    public bool IsOwner(Node node) => node.IsAlive() ? m_Ref == node : !m_Ref.IsAlive();

    public bool ExecFunc() => m_Func is not null && m_Func();
}
