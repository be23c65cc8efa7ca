using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Adds a glow to the image of the camera on its node while enabled.</summary>
public sealed class Bloom : Component
{
    private const float Strength = 0.25f;

    protected override void OnEnable() => Node.Get<Camera>().Bloom = Strength;

    protected override void OnDisable() => Node.Get<Camera>().Bloom = 0;
}
