using MessagePack;

namespace Quillmoor.Records;

/// <summary>A unit that a stage places on the field or in a deck.</summary>
[MessagePackObject(true)]
public class UnitInfo
{
    public int ID;
    public int LV = 1;
    public int CLASS_LV = 1;
    public int SKILL_LV = 1;
    public float X;
    public float Y;

    /// <summary>The same unit with its level raised.</summary>
    public UnitInfo Raised(int levels)
    {
        var raised = (UnitInfo)MemberwiseClone();
        raised.LV += levels;
        return raised;
    }
}
