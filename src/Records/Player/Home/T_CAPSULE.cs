namespace Quillmoor.Records;

/// <summary>The slots of treasure capsules.</summary>
public sealed class T_CAPSULE
{
    public string m_RankJson = "[0,0,0,0,0,0]";
    public string m_RewardJson = "[0,0,0,0,0,0]";
    public int[] m_RankArray = [];
    public int[] m_RewardArray = [];

    public void JsonToArray()
    {
        m_RankArray = JsonHelper.ArryFromJson(m_RankJson);
        m_RewardArray = JsonHelper.ArryFromJson(m_RewardJson);
    }
}
