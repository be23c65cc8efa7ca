using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>What a finger on the field does: it brings the chosen card there.</summary>
public sealed class StageTouch : Component
{
    public void StageMouseDown()
    {
        var scene = Scene_Battle.Instance;
        if (scene.IsHandFree && scene.m_PlayerDeck.Selected is { } card && card.IsAlive())
        {
            card.DragStart();
        }
    }

    public void StageMouseUp()
    {
    }
}
