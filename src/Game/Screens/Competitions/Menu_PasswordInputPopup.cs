using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Asks for a competition's entry code.</summary>
public sealed class Menu_PasswordInputPopup : Menu_PopupWindowBase
{
    public TextField m_Input_Password;
    public Node m_Button_OK;

    private Menu_GameCompetitions_information_window _infoWindow;

    public void Setup(Menu_GameCompetitions_information_window window) => _infoWindow = window;

    public void OnValueChange() => Util.SetBtnEnable(m_Button_OK, m_Input_Password.Text.Length > 0);

    public void ClickOk()
    {
        if (m_Input_Password.Text.Length == 0)
        {
            return;
        }

        _infoWindow.InputPassword = Util.IntTryParseDef(m_Input_Password.Text, 0);
        AnimClose(eResSE.SE_OK);
        _infoWindow.EventEntry();
    }

    protected override void OnStart()
    {
        OnValueChange();
        m_Input_Password.Begin();
    }
}
