namespace Quillmoor.Records;

/// <summary>The player's counter for something with a limit: a product, a lottery, a mission, a bonus.</summary>
public sealed class T_BLOCK
{
    public int m_UserID;
    public int m_BlockID;

    /// <summary>Uses in the current period.</summary>
    public int m_Value;

    /// <summary>For a lottery: stamps on the player's card.</summary>
    public int m_Reference;

    /// <summary>
    /// For a product: resets bought in the current period. For a lottery: full cards. For a mission: goals reached. For a bonus:
    /// <see cref="StampDays"/>.
    /// </summary>
    public int m_Step;

    /// <summary>Last use.</summary>
    public string m_UpdateDatetime = "";

    /// <summary>The price of the next reset of the limit; it rises with each reset in a period.</summary>
    public int GetResetEnergy(int energy) => energy * (m_Step + 1);

    /// <summary>Adds uses, the last of them now.</summary>
    public void Count(int uses = 1)
    {
        m_Value += uses;
        m_UpdateDatetime = AppDateTime.GetNowToString();
    }

    /// <summary>Resets the counter when its period is over; returns whether it was.</summary>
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
