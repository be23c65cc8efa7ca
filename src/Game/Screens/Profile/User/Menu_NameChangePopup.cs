using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Lets the player change their name. The server checks it; if it is refused, the window stays open for another one.</summary>
public sealed class Menu_NameChangePopup : Menu_PopupWindowBase
{
    public TextField m_Input_NikeName;
    public Node m_Button_OK;

    private Menu_Profile_UserGroup_Profile? _profileUser;

    private static T_USER_DATA User => AppManager.UserData;

    /// <param name="profile">The page that should also show the new name.</param>
    public void Setup(Menu_Profile_UserGroup_Profile profile) => _profileUser = profile;

    public void NameChanged() => Util.SetBtnEnable(m_Button_OK, m_Input_NikeName.Text != "");

    public void ClickOk()
    {
        if (m_Input_NikeName.Text == "")
        {
            return;
        }

        var before = User.m_T_USER_PROFILE.m_DisplayName;
        if (User.SendDisplayName(m_Input_NikeName.Text))
        {
            AppManager.Audio.PlaySE(eResSE.SE_OK);
            AppManager.Server.AwaitUserData(this, () => TakeVerdict(before));
        }
        else
        {
            AnimClose(eResSE.SE_OK);
        }
    }

    protected override void OnStart()
    {
        m_Input_NikeName.Node.Part<Label>("Placeholder").Text = AppManager.GameData.PlayerName;
        m_Input_NikeName.Text = AppManager.GameData.PlayerName;
        m_Input_NikeName.Begin();
    }

    private void TakeVerdict(string before)
    {
        if (User.m_NGWordCode != AppConfig.NG_WORD_SUCCESS)
        {
            // Not every server repeats the name that the player keeps.
            User.m_T_USER_PROFILE.m_DisplayName = before;
            AppManager.Instance.ErrorMessage(
                Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("mesWindow_NGword_01"), eRecoveryMode.NONE);
            return;
        }

        AnimClose(eResSE.SE_NUM);
        Scene_MenuCube.Instance.RefreshAll();
        if (_profileUser.IsAlive())
        {
            _profileUser.Reflash();
        }
    }
}
