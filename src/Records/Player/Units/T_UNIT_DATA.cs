using MessagePack;

namespace Quillmoor.Records;

/// <summary>A specific unit: owned by a player, or created for a battle, a deck text or a reward.</summary>
[MessagePackObject(true)]
public sealed class T_UNIT_DATA
{
    public int m_UnitID;
    public int m_ClassID = 1;
    public int m_Level = 1;
    public int m_Skill = 1;

    /// <summary>Duplicates owned, used as material for the next class.</summary>
    public int m_Overlap;

    public int m_MVP;

    /// <summary>Not 0 until the player has looked at the unit.</summary>
    public uint m_Flag;

    [IgnoreMember] public bool IsNew => m_Flag != 0;

    public T_UNIT_DATA Clone() => (T_UNIT_DATA)MemberwiseClone();
}
