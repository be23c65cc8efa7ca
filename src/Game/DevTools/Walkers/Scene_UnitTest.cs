using System.Numerics;

namespace Quillmoor.Game;

/// <summary>A unit that follows the developer's finger.</summary>
public sealed class Scene_UnitTest : WalkerScene<Scene_UnitTest>
{
    public void TouchGround()
    {
        foreach (var walker in m_Walkers.OfType<Battle_TestUnit>())
        {
            var stage = walker.Node.Parent!.Position;
            walker.GoTo(AppManager.Input.GetPos_UI() - new Vector2(stage.X, stage.Y));
        }
    }
}
