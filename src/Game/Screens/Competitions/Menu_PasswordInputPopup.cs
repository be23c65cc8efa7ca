using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Asks for a competition's entry code.</summary>
public sealed class Menu_PasswordInputPopup : Menu_PopupWindowBase
{
    public TextField m_Input_Password;
    public Node m_Button_OK;

    private Menu_GameCompetitions_information_window m_InfoWindow;

    public void Setup(Menu_GameCompetitions_information_window window) => m_InfoWindow = window;

    public void OnValueChange() => Util.SetBtnEnable(m_Button_OK, m_Input_Password.Text.Length > 0);

    public void ClickOk()
    {
        if (m_Input_Password.Text.Length == 0)
        {
            return;
        }

        m_InfoWindow.InputPassword = Util.IntTryParseDef(m_Input_Password.Text, 0);
        AnimClose(eResSE.SE_OK);
        m_InfoWindow.EventEntry();
    }

    protected override void OnStart()
    {
        OnValueChange();
        m_Input_Password.Begin();
    }
}
