namespace Quillmoor.Game;

/// <content>Whether it has been told to close.</content>
public sealed partial class Event_Battle_Guide
{
    public bool IsClose => m_Animator.GetBool("close");
}
