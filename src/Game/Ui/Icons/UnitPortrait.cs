using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A unit's picture between the plate and the frame of its class.</summary>
public sealed class UnitPortrait : Component
{
    public Picture m_Plate;
    public Picture m_Picture;
    public Picture m_Frame;

    public Rgba Tint
    {
        set => m_Plate.Tint = m_Picture.Tint = m_Frame.Tint = value;
    }

    /// <param name="isLeader">A king, healer or guard: their upper classes have separate frames.</param>
    public void Setup(int unitId, int unitClass, bool isLeader = false)
    {
        var images = AppManager.Resource;
        m_Plate.Sprite = images.GetResAtlasSpr(eAtlas.UNIT_CLASS_PLATE, unitClass);
        m_Picture.Sprite = images.LoadUnitIcon(unitId);
        m_Frame.Sprite = images.GetClassFrame(unitClass, isLeader);
    }
}
