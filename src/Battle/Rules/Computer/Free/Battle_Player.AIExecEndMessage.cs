using Quillmoor.Records;

namespace Quillmoor.Battle;

public sealed partial class Battle_Player
{
    /// <summary>The computer's last chat stamp in a battle.</summary>
    /// <param name="side">The winner.</param>
    public void AIExecEndMessage(eFieldSide side)
    {
        if (!CheckAIMessageExec || _talkRandom.rand_f32() >= VaryTrait(_aiActiveLevel, 0.2f) * (Context.m_TagMatchBattle ? 1 : 0.5f))
        {
            return;
        }

        var isPolite = _talkRandom.rand_f32() < 0.8f || side == eFieldSide.NUM;
        Context.Show.PushChatStamp(this, isPolite ? OneOf(2, 3) : IsAhead() ? 4 : 5);
    }
}
