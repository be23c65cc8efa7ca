namespace Quillmoor.Battle;

public enum eAITask
{
    /// <summary>Plays a card.</summary>
    PUT = 0,

    /// <summary>Sends a unit to a position.</summary>
    MOVE = 1
}

/// <summary>A decision of the computer that waits for its execution.</summary>
/// <param name="m_Time">Seconds until its execution.</param>
/// <param name="m_ID">The card's index in the deck, or the unit's number.</param>
/// <param name="m_RefreshPosFlg">Whether the card has to be placed near the king.</param>
public readonly record struct AI_TASK(float m_Time, eAITask m_Task, Vec2 m_Pos, int m_ID, bool m_RefreshPosFlg);
