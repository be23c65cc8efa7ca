namespace Quillmoor.Engine;

internal struct TextLine
{
    public int First;

    /// <summary>Behind the last letter.</summary>
    public int End;

    /// <summary>Where the next line begins; past a line break.</summary>
    public int Next;

    /// <summary>Without the spaces at which the line was broken.</summary>
    public float Width;

    public float FullWidth;
    public float LetterSize;
    public float Top;
    public float Height;
}
