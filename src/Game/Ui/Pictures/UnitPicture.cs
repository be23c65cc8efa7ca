using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Puts a certain unit on the picture beside it: somebody who lives on a screen.</summary>
public sealed class UnitPicture : Component
{
    public int m_Unit = 1;

    protected override void OnCreate() => Node.Get<Picture>().Sprite = AppManager.Resource.LoadUnitPict(m_Unit, 0);
}
