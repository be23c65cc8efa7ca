namespace Quillmoor.Engine;

/// <summary>Components with a lower number are stepped earlier in a frame. The default is 0; equal numbers are ordered by age.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class StepOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
