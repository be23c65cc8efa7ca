using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Places its node for the window's shape, and anew whenever the player changes that.</summary>
public abstract class WindowFollower : Component
{
    protected override void OnStart()
    {
        Place();
        World.Screen.Resized += Place;
        Enabled = false;
    }

    protected override void OnDestroy() => World.Screen.Resized -= Place;

    protected abstract void Place();
}
