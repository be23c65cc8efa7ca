namespace Quillmoor.Game;

/// <summary>How long an asset from a bundle is cached.</summary>
public enum eCacheType
{
    /// <summary>Not at all.</summary>
    None = -1,

    /// <summary>Until the next boot.</summary>
    Global = 0,

    /// <summary>From one battle's set-up to the next.</summary>
    Push = 1,

    /// <summary>Until the next change of scene.</summary>
    Temp = 2,
    NUM = 3,
}
