namespace Quillmoor.Engine;

/// <summary>Draws its node and everything below it in front of everything else the camera shows, unclipped: for drop-down lists.</summary>
public sealed class Raised : Component
{
}
