namespace Quillmoor.Records;

/// <summary>A login or time bonus with the player's counter.</summary>
public sealed class GIFT_DATA
{
    public M_GIFT m_M_GIFT = new();
    public T_BLOCK m_T_BLOCK = new();
}
