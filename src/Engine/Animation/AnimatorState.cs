namespace Quillmoor.Engine;

/// <summary>Where a layer of an animator stands.</summary>
/// <param name="Time">In lengths of the state: 1 and more when it is over, or in its second round when it loops.</param>
/// <param name="Length">In seconds.</param>
public readonly record struct AnimatorState(string Name, float Time, float Length, bool Loops)
{
    public bool IsOver => !Loops && Time >= 1;
}
