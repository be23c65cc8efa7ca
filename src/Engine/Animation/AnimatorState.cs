namespace Quillmoor.Engine;

/// <summary>The current state of an animator layer.</summary>
/// <param name="Time">In lengths of the state: 1 or more when it has ended, or is in its second loop.</param>
/// <param name="Length">In seconds.</param>
public readonly record struct AnimatorState(string Name, float Time, float Length, bool Loops)
{
    public bool IsOver => !Loops && Time >= 1;
}
