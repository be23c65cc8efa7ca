namespace Quillmoor.Engine;

internal struct TextLine
{
    public int First;

    /// <summary>Index after the last letter.</summary>
    public int End;

    /// <summary>Start of the next line, after a line break if there is one.</summary>
    public int Next;

    /// <summary>Without the spaces at the break.</summary>
    public float Width;

    public float FullWidth;
    public float LetterSize;
    public float Top;
    public float Height;
}
