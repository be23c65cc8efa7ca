namespace Quillmoor.Engine;

/// <summary>Hides everything below its node that lies outside of the node's rectangle, for the eye and for taps.</summary>
public sealed class Clip : Component
{
}
