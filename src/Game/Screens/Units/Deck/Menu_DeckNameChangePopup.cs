using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Lets the player rename a deck. The server checks the name; if it is refused, the window stays open for another one.</summary>
public sealed class Menu_DeckNameChangePopup : Menu_PopupWindowBase
{
    public TextField m_Input_DeckName;

    /// <summary>Shows the current name while the field is empty.</summary>
    public Label m_Placeholder;

    public Node m_Button_OK;

    private Menu_Team _menuTeam;
    private int _deckNo;

    private static T_USER_DATA User => AppManager.UserData;

    public void Setup(Menu_Team team, int deck)
    {
        (_menuTeam, _deckNo) = (team, deck);
        m_Input_DeckName.Text = m_Placeholder.Text = User.m_T_DECK[deck].GetName();
        NameChanged();
    }

    public void NameChanged() => Util.SetBtnEnable(m_Button_OK, m_Input_DeckName.Text != "");

    public void ClickOk()
    {
        if (m_Input_DeckName.Text == "")
        {
            return;
        }

        var before = User.m_T_DECK[_deckNo].m_Name;
        if (User.SendDeckName(_deckNo, m_Input_DeckName.Text))
        {
            AppManager.Audio.PlaySE(eResSE.SE_OK);
            AppManager.Server.AwaitUserData(this, () => TakeVerdict(before));
        }
        else
        {
            AnimClose(eResSE.SE_OK);
        }
    }

    protected override void OnStart() => m_Input_DeckName.Begin();

    private void TakeVerdict(string before)
    {
        if (User.m_NGWordCode == AppConfig.NG_WORD_SUCCESS)
        {
            _menuTeam.RefreshDeckName();
            AnimClose(eResSE.SE_NUM);
            return;
        }

        // Not every server repeats the name that the deck keeps.
        User.m_T_DECK[_deckNo].m_Name = before;
        AppManager.Instance.ErrorMessage(
            Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("mesWindow_NGword_01"), eRecoveryMode.NONE);
    }
}
