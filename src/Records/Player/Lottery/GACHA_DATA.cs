namespace Quillmoor.Records;

/// <summary>A lottery with the player's counter, if they have opened it.</summary>
public sealed class GACHA_DATA
{
    public M_GACHA m_M_GACHA = new();
    public T_BLOCK? m_T_BLOCK;

    private const int Unlimited = 99;

    /// <summary>Draws left in the current period.</summary>
    public int GetBlockRemainCount()
    {
        CalcResetCheck();
        return m_M_GACHA.m_BlockNum == 0 ? Unlimited : Math.Max(m_M_GACHA.m_BlockNum - (m_T_BLOCK?.m_Value ?? 0), 0);
    }

    /// <summary>Resets the counter when its period is over; returns whether it was. The player keeps the full stamp cards.</summary>
    public bool CalcResetCheck()
    {
        if (m_M_GACHA.m_BlockNum == 0 || m_T_BLOCK is not { m_Value: not 0, m_Step: var fullCards } || !m_T_BLOCK.CalcReset(m_M_GACHA.m_BlockType))
        {
            return false;
        }

        m_T_BLOCK.m_Step = fullCards;
        return true;
    }
}
