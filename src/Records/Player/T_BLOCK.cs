namespace Quillmoor.Records;

/// <summary>The player's counter of something limited: a product, a lottery, a mission, a bonus.</summary>
public sealed class T_BLOCK
{
    public int m_UserID;
    public int m_BlockID;

    /// <summary>Uses in the current period.</summary>
    public int m_Value;

    /// <summary>Of a lottery: stamps on the player's card.</summary>
    public int m_Reference;

    /// <summary>
    /// Of a product: resets bought in the current period. Of a lottery: full cards. Of a mission: goals reached. Of a bonus:
    /// <see cref="StampDays"/>.
    /// </summary>
    public int m_Step;

    /// <summary>Last use.</summary>
    public string m_UpdateDatetime = "";

    /// <summary>What the next reset of the limit costs; each one in a period costs more.</summary>
    public int GetResetEnergy(int energy) => energy * (m_Step + 1);

    /// <summary>Starts the counter again when its period is over; tells whether it was.</summary>
    public bool CalcReset(eBlockType period)
    {
        if (!AppDateTime.IsBlockTypeReset(period, m_UpdateDatetime))
        {
            return false;
        }

        m_Value = 0;
        m_Step = 0;
        return true;
    }
}
