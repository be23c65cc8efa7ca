namespace Quillmoor.Engine;

/// <summary>Clips everything below its node to the node's rectangle, for drawing and for taps.</summary>
public sealed class Clip : Component
{
}
