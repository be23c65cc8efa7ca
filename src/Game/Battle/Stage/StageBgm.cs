using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The music of a battle.</summary>
public sealed class StageBgm
{
    public string m_Name;
    public string m_File;
    public bool m_Loop;

    /// <summary>Set by the code that plays it.</summary>
    public SoundClip? m_Clip;
}
