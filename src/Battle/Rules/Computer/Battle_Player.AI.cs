namespace Quillmoor.Battle;

/// <summary>The computer plays: for its own players, and for a human who leaves the battle to it.</summary>
public sealed partial class Battle_Player
{
    /// <summary>From 0 to 1.</summary>
    public float m_AILevel = 0.1f;

    public void AIInit(float level) => throw new NotImplementedException();

    partial void AIMain();
}
