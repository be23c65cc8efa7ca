using Quillmoor.Battle;

namespace Quillmoor.Game;

/// <content>Footsteps and wing beats, each with its frame. Leaders walk silently, except for a king on an ordered walk.</content>
public sealed partial class StageUnitView
{
    private int _oldFrame = -1;

    /// <summary>Every second cycle can have its own sounds; without them it uses those of the first.</summary>
    private int _loopCount;

    private void PlayStep(int frame)
    {
        if (frame == _oldFrame)
        {
            return;
        }

        _oldFrame = frame;
        var isHeard = Unit.m_WalkSE && (!Unit.IsSpecialUnit || (Unit.IsKing && Unit.m_MoveControlExecFlag));
        if (isHeard && Unit.Context.Phase == eBattlePhase.Main)
        {
            var other = _loopCount % 2 == 0 ? "" : _unitAnim.m_SE02.ElementAtOrDefault(frame);
            Unit.PlaySE(string.IsNullOrEmpty(other) ? _unitAnim.m_SE01.ElementAtOrDefault(frame) ?? "" : other);
        }
    }
}
