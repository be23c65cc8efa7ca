using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows a certain unit on the picture on its node, such as an inhabitant of a screen.</summary>
public sealed class UnitPicture : Component
{
    public int m_Unit = 1;

    protected override void OnCreate() => Node.Get<Picture>().Sprite = AppManager.Resource.LoadUnitPict(m_Unit, 0);
}
