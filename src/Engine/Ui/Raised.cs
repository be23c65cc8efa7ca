namespace Quillmoor.Engine;

/// <summary>Shows its node and everything below it in front of all else that the camera draws, unclipped: lists that drop down.</summary>
public sealed class Raised : Component
{
}
