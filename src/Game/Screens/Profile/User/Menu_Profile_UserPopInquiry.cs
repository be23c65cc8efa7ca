using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows the codes that a player has to give to support.</summary>
public sealed class Menu_Profile_UserPopInquiry : Component
{
    public PresetAnimWindow m_PresetAnimWindow;
    public Label m_UserCode;
    public Label m_UserName;
    public Label m_InquiryCode;

    public void Setup()
    {
        var user = AppManager.UserData;
        Node.Active = false;
        m_UserCode.Text = M_MESSAGE_MULTI_DICT.GetText("mesPlayer_01_UserID") + user.m_UserCode;
        m_UserName.Text = M_MESSAGE_MULTI_DICT.GetText("mesPlayer_01_UserName") + user.m_T_USER_PROFILE.m_DisplayName;
        m_InquiryCode.Text = M_MESSAGE_MULTI_DICT.GetText("mesPlayer_06_InquiryCode") + user.m_InquiryID;
    }

    public void Open()
    {
        Node.Active = true;
        m_PresetAnimWindow.SetRoot(Node);
        m_PresetAnimWindow.ReStart();
    }

    public void Click_Close() => m_PresetAnimWindow.ActiveClose(eResSE.SE_WIN_CLOSE);
}
