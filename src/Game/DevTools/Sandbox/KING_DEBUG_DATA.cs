using Quillmoor.Battle;

namespace Quillmoor.Game;

/// <summary>How the king of a side behaves in the sandbox, and the healer and guard who may accompany him.</summary>
public sealed class KING_DEBUG_DATA
{
    public bool m_KingOnly = true;
    public Battle_StageUnit.eDebugWalk m_StateMode;
    public bool m_Invincible;
    public bool m_Attack = true;
}
