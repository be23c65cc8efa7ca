using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Pauses, and appears again.</content>
[UsesAnimation(Sets = "re_use")]
public sealed partial class Battle_ResultRewardContent
{
    public bool CheckAlphaIn => IsNext;

    public void SetReUse() => Animator.SetBool("re_use", true);

    public void SetPause(bool pause)
    {
        if (_state == (pause ? eState.FRAME : eState.PAUSE))
        {
            _state = pause ? eState.PAUSE : eState.FRAME;
        }
    }

    public void ResetState() => _state = eState.FRAME;
}
