using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Lets the light of what the camera beside it shows spread softly, for as long as this is enabled.</summary>
public sealed class Bloom : Component
{
    private const float Strength = 0.25f;

    protected override void OnEnable() => Node.Get<Camera>().Bloom = Strength;

    protected override void OnDisable() => Node.Get<Camera>().Bloom = 0;
}
