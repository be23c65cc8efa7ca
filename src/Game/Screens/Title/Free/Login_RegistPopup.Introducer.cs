using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Asks somebody who already plays for the code of the player who invited them.</content>
public sealed partial class Login_RegistPopup
{
    public TextField m_Input_IntroducerLater;
    public Node m_Button_IntroducerOK;

    private Action? _introduced;

    /// <summary>Opens with the page for the code, in place of <see cref="Setup"/>.</summary>
    /// <param name="action">Called when the player goes on, with or without a valid code.</param>
    public void SetupIntroducer(Action action)
    {
        _introduced = action;
        m_Input_Introducer = m_Input_IntroducerLater;
        m_Pages.Show((int)eGroup.INTRODUCER);
    }
}
