namespace Quillmoor.Battle;

/// <summary>A rectangle on the field.</summary>
public readonly record struct FieldBox(float X1, float Y1, float X2, float Y2);
