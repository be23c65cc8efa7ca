namespace Quillmoor.Engine;

public enum AnimatorParameterKind
{
    Float,
    Int,
    Bool,

    /// <summary>A flag that is reset by the transition it causes. Code may set and read it like any other flag.</summary>
    Trigger,
}

public sealed record AnimatorParameter(string Name, AnimatorParameterKind Kind, int Index, double Default);
