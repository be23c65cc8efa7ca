namespace Quillmoor.Records;

/// <summary>A mission with the player's progress.</summary>
public sealed class QUEST_DATA
{
    public M_QUEST m_M_QUEST = new();
    public T_BLOCK? m_T_BLOCK;
}
