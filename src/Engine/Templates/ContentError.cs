namespace Quillmoor.Engine;

/// <summary>An error in a hand-written content file.</summary>
public sealed record ContentError(string File, int Line, string Text)
{
    public override string ToString() => Line > 0 ? $"{File}:{Line}: {Text}" : $"{File}: {Text}";
}
