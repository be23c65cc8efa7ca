namespace Quillmoor.Battle;

public enum eAITask
{
    /// <summary>Play a card.</summary>
    PUT = 0,

    /// <summary>Send a unit somewhere.</summary>
    MOVE = 1
}

/// <summary>What the computer has decided to do.</summary>
/// <param name="m_Time">Seconds until it does.</param>
/// <param name="m_ID">The card's place in the deck, or the unit's number.</param>
/// <param name="m_RefreshPosFlg">The card has to come down near the king.</param>
public readonly record struct AI_TASK(float m_Time, eAITask m_Task, Vec2 m_Pos, int m_ID, bool m_RefreshPosFlg);
