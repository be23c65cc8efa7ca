namespace Quillmoor.Battle;

/// <summary>A jump or dash from one point to another.</summary>
internal struct Leap(Vec2 start, Vec2 end, float seconds)
{
    public readonly Vec2 Start = start;

    /// <summary>A rush follows its target.</summary>
    public Vec2 End = end;

    public readonly float TimeMax = seconds;

    /// <summary>Seconds left.</summary>
    public float Time = seconds;

    /// <summary>A leap on the spot counts as one world unit.</summary>
    public readonly float Length => Vec2.Distance(Start, End) is var length && length == 0 ? 1 : length;
}
