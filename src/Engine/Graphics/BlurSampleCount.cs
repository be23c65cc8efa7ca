namespace Quillmoor.Engine;

/// <summary>How smooth a blur is; less is faster.</summary>
public enum BlurSampleCount
{
    Low = 0,
    Medium = 1,
    High = 2,
}
