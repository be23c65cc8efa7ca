namespace Quillmoor.Engine;

/// <summary>Something wrong in a file that people write.</summary>
public sealed record ContentError(string File, int Line, string Text)
{
    public override string ToString() => Line > 0 ? $"{File}:{Line}: {Text}" : $"{File}: {Text}";
}
