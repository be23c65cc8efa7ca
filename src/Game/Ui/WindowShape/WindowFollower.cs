using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Places its node according to the window's shape, and again whenever that changes.</summary>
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
