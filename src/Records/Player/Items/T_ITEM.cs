namespace Quillmoor.Records;

/// <summary>An owned item.</summary>
public sealed class T_ITEM
{
    public int m_ItemID;
    public int m_Num;

    /// <summary>
    /// For a pack of days the moment from which its days count; for stars the last time that one came back, for a boost its end.
    /// </summary>
    public string m_ExpireDatetime = "";

    /// <summary>For boosts.</summary>
    public bool IsRunning => m_ExpireDatetime != "" && DateText.IsNowWithin("", m_ExpireDatetime);

    /// <summary>Adds one for every full hour that has passed, up to a cap; the rest of an hour goes on counting. False for none.</summary>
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
