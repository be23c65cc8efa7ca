namespace Quillmoor.Records;

/// <summary>A column that exists in the game's data, but that no code reads. Authors who fill it in are warned.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class UnreadAttribute : Attribute;
