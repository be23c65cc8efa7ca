using Quillmoor.Battle;

namespace Quillmoor.Game;

/// <summary>Walks up its column in a loop, three times as fast as in a battle, so that many units can be compared at a glance.</summary>
public sealed class Battle_UnitDebug : UnitWalker
{
    private const float Edge = 4.5f;

    protected override void Begin() => Place = new(Node.LocalPosition.X, -Edge);

    protected override void Walk()
    {
        StepTo(Place with { Y = Edge + 1 }, Row.m_MoveSpeed * AppGlobalParam.m_MoveSpeedAdjust);
        Place = Place.Y > Edge ? Place with { Y = -Edge } : Place;
    }
}
