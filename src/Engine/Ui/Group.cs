namespace Quillmoor.Engine;

/// <summary>Opacity and tap handling of everything below a node; nested groups multiply.</summary>
public sealed class Group : Component
{
    public float Opacity { get; set; } = 1;

    /// <summary>False lets taps pass through everything below.</summary>
    public bool TakesTaps { get; set; } = true;
}
