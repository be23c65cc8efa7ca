namespace Quillmoor.Engine;

/// <summary>
/// On a public node or component, or a list of them, that templates may leave empty: the code does without it, or sets it itself. The
/// content check lists all others that are empty.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class OptionalAttribute : Attribute;
