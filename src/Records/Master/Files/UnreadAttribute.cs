namespace Quillmoor.Records;

/// <summary>A column that the game's data has, but nothing asks for. Whoever fills it in a table is told so.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class UnreadAttribute : Attribute;
