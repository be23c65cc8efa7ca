namespace Quillmoor.Engine;

/// <summary>Opacity and taps of everything below a node; groups within groups multiply.</summary>
public sealed class Group : Component
{
    public float Opacity { get; set; } = 1;

    /// <summary>False lets taps pass through everything below as if it weren't there.</summary>
    public bool TakesTaps { get; set; } = true;
}
