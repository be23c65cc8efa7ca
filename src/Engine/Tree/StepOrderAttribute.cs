namespace Quillmoor.Engine;

/// <summary>Components with a lower number take their steps earlier in a frame; 0 where nothing is said, then by age.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class StepOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
