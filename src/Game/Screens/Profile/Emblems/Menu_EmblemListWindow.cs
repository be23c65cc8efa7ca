using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The player's emblems, the rarest first; one of them is worn.</summary>
public sealed class Menu_EmblemListWindow : Menu_PopupWindowBase
{
    public ShortList m_Groups;

    private int m_Select;
    private Menu_Profile_UserGroup_Profile m_ProfileWin;

    /// <summary>The profile from which the player came shows the new emblem, too.</summary>
    public void SetProfileUserWindow(Menu_Profile_UserGroup_Profile profile) => m_ProfileWin = profile;

    public void ClickOk()
    {
        if (AppManager.UserData.SendEmblem(m_Select))
        {
            Scene_MenuCube.Instance.UpdateUserInfo();
            if (m_ProfileWin.IsAlive())
            {
                m_ProfileWin.UpdateEmblem();
            }
        }

        AnimClose(eResSE.SE_OK);
    }

    protected override void OnStart() => Select(AppManager.UserData.m_T_USER_PROFILE.m_Emblem);

    private void Select(int emblem)
    {
        m_Select = emblem;
        m_Groups.Fill(
            EmblemOrder.Groups,
            (Menu_EmblemGroup row, (EMBLEM_TYPE Type, List<M_EMBLEM> Emblems) group) => row.Setup(group.Type, group.Emblems, m_Select, Select));
    }
}
