namespace Quillmoor.Records;

/// <summary>A capsule lottery. Its arrays have one entry for each draw button.</summary>
public sealed class M_GACHA : ApplyListRow
{
    public enum eType
    {
        NORMAL = 0,
        PICKUP = 1,
        PLAYOUT = 2,
        STAMP = 3
    }

    public int m_GachaID;
    public int m_Sort;
    public eType m_GachaType;
    public int m_ConsumeItem;
    public string m_ConsumeNumJson = "";
    public int[] m_ConsumeNumArray = [];
    public string m_StartDatetime = "";
    public string m_EndDatetime = "";
    public eBlockType m_BlockType;

    /// <summary>Draws allowed in each period; 0 = unlimited.</summary>
    public int m_BlockNum;

    /// <summary>Ids of the featured units.</summary>
    public string m_PickupIDJson = "[]";

    public int[] m_PickupIDArray = [];
    public int m_BonusType;
    public int m_BonusID;
    public int m_BonusNum;
    public string m_Title_JP = "";
    public string m_Title_EN = "";
    public string m_Comment_JP = "";
    public string m_Comment_EN = "";

    /// <summary>Number of draw buttons. Each needs a price and prizes.</summary>
    public int Buttons => Math.Min(m_ConsumeNumArray.Length, Math.Min(m_ApplyTypeArray.Length, m_ApplyNumArray.Length));

    public override void JsonToArray()
    {
        base.JsonToArray();
        m_ConsumeNumArray = JsonHelper.ArryFromJson(m_ConsumeNumJson);
        m_PickupIDArray = JsonHelper.ArryFromJson(m_PickupIDJson);
    }

    public string GetTitle() => RecordContext.Localized(m_Title_JP, m_Title_EN);

    public string GetComment() => RecordContext.Localized(m_Comment_JP, m_Comment_EN);

    /// <summary>Number of capsules drawn with one press of the button.</summary>
    public int GetGachaNum(int button)
    {
        if (m_ApplyNumArray[button] == 11)
        {
            return 11;
        }

        return m_ApplyTypeArray[button] == eApplyType.GROUP_SET || m_ApplyNumArray[button] != 1 ? 10 : 1;
    }

    /// <summary>Whether the button has a balloon.</summary>
    public bool IsFukidashi(int button) => GetGachaNum(button) == 10 && m_ApplyTypeArray[button] == eApplyType.GROUP_SET;
}
