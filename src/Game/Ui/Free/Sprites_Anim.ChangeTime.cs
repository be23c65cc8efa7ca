namespace Quillmoor.Game;

/// <content>Other speeds.</content>
public sealed partial class Sprites_Anim
{
    public void SetChangeTime(float seconds) => m_ChangeTime = seconds;
}
