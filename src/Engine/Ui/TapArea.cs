namespace Quillmoor.Engine;

/// <summary>Catches taps on its node's rectangle and draws nothing.</summary>
public sealed class TapArea : Visual
{
    public TapArea() => TakesTaps = true;
}
