namespace Quillmoor.Records;

/// <summary>A mission with the player's progress.</summary>
public sealed class QUEST_DATA
{
    public M_QUEST m_M_QUEST = new();
    public T_BLOCK m_T_BLOCK = new();

    public int Value => m_T_BLOCK.m_Value;

    /// <summary>Number of goals whose rewards the player has claimed.</summary>
    public int Step => m_T_BLOCK.m_Step;

    /// <summary>The player has claimed all rewards.</summary>
    public bool IsClear => Step >= m_M_QUEST.m_TypeNumArray.Length;

    /// <summary>A reward can be claimed.</summary>
    public bool IsReward => !IsClear && Value >= m_M_QUEST.m_TypeNumArray[Step];
}
