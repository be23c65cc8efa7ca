namespace Quillmoor.Engine;

/// <summary>How a control treats taps that were probably meant for something else.</summary>
public enum Caution
{
    /// <summary>Ignores the second half of a double tap whose first half has closed or moved what was there.</summary>
    Usual,

    /// <summary>Takes every tap: players close several windows in quick succession.</summary>
    None,
}
