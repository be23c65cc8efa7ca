using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Invites new players, with the player's code and a letter to share. Nobody else could use them on a server of the player's own, so there the
/// page says how to play together.
/// </summary>
public sealed class Menu_FriendGroup_Invite : Menu_FriendGroup_Base
{
    /// <summary>The letter in Japanese, and in English for all other languages.</summary>
    public Image_Change m_Banner;

    public MessageLabel m_InviteCount;
    public Label m_Code;

    public Node m_Letters;
    public Node m_Alone;

    private static T_USER_DATA User => AppManager.UserData;

    public override void TaskRequest()
    {
        m_Banner.ChangeIndex(RecordContext.Language == eLanguage.JP ? 0 : 1);
        m_InviteCount.SetLabelValue(User.m_InviteCount);
        m_Code.Text = User.m_UserCode;
        m_Letters.Active = !Deployment.IsPrivate;
        m_Alone.Active = Deployment.IsPrivate;
    }

    public void Click_Copy() => Util.CopyCode(User.m_UserCode);

    /// <summary>Creates the link when it is first needed.</summary>
    public void Click_Share()
    {
        if (User.UpdateDynamicLink())
        {
            AppManager.Server.AwaitUserData(this, Share);
        }
        else
        {
            Share();
        }
    }

    private static void Share() => Util.Share(M_MESSAGE_MULTI_DICT.GetText("mesFriend_Share_PostMessage_01"), User.m_DynamicLink);
}
