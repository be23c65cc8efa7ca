namespace Quillmoor.Engine;

/// <summary>
/// Marks a public node or component, or a list of them, that templates may leave empty because the code doesn't need it or sets it itself.
/// The content check reports all others that are empty.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class OptionalAttribute : Attribute;
