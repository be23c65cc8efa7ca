namespace Quillmoor.Records;

/// <summary>A competition and its host.</summary>
public sealed class COMPETITIONS_DATA
{
    public T_USER_PROFILE m_UserProfile = new();
    public T_COMPETITIONS m_Competitions = new();
}
