namespace Quillmoor.Engine;

/// <summary>The holes of one mask in reference pixels.</summary>
internal sealed class HoleCuts
{
    public List<(Sprite Shape, Box Place)> Open { get; } = [];
}
