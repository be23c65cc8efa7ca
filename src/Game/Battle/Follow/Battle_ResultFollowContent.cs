using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A player met in a battle. Tapping adds a paw print, which can't be removed.</summary>
[UsesAnimation(Sets = "stamped")]
public sealed class Battle_ResultFollowContent : Component
{
    public PlayerMark m_Mark;
    public Picture m_Button;
    public Animator m_Animator;

    private Battle_ResultFollowWindow _followWindow;

    public bool IsCheck { get; private set; }

    public T_USER_PROFILE Profile { get; private set; }

    public void Setup(Battle_ResultFollowWindow window, T_USER_PROFILE profile)
    {
        _followWindow = window;
        Profile = profile;
        m_Mark.Setup(profile);
        m_Mark.m_Emblem.Setup(profile);
    }

    public void CheckSwitch()
    {
        if (_followWindow.IsNmMaxCheck)
        {
            AppManager.Audio.PlaySE(eResSE.SE_CANCEL);
            return;
        }

        IsCheck = true;
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        m_Animator.SetBool("stamped", true);
        _followWindow.CalcNumMaxCheck();
    }

    /// <summary>Grey while the player has no free place for another friend.</summary>
    public void ShowWhetherOpen(bool isOpen) => Util.SetGrey(m_Button, !isOpen);
}
