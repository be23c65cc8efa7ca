namespace Quillmoor.Records;

/// <summary>An owned item.</summary>
public sealed class T_ITEM
{
    public int m_ItemID;
    public int m_Num;

    /// <summary>For a days pack the start of its days; for stars the last time that one was recovered; for a boost its end.</summary>
    public string m_ExpireDatetime = "";

    /// <summary>For boosts.</summary>
    public bool IsRunning => m_ExpireDatetime != "" && DateText.IsNowWithin("", m_ExpireDatetime);

    /// <summary>Adds one per full hour passed, up to a cap; the remaining minutes keep counting. Returns false if none was added.</summary>
    public bool Recover(int cap)
    {
        if (m_Num >= cap || !DateText.TryParse(m_ExpireDatetime, out var last))
        {
            return false;
        }

        var now = RecordContext.Now();
        var hours = (int)(now - last).TotalHours;
        if (hours < 1)
        {
            return false;
        }

        m_Num = Math.Min(m_Num + hours, cap);
        m_ExpireDatetime = DateText.Write(m_Num < cap ? last.AddHours(hours) : now);
        return true;
    }
}
