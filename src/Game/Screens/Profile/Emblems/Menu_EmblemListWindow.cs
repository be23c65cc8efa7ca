using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The player's emblems, rarest first. The selected one is shown large, with its story.</summary>
[UsesAnimation(Sets = "choose")]
public sealed class Menu_EmblemListWindow : Menu_PopupWindowBase
{
    public ShortList m_Groups;
    public Menu_EmblemContent m_Chosen;
    public Label m_Name;
    public Label m_Info;

    private int _select;
    private Menu_Profile_UserGroup_Profile? _profileWindow;

    private static T_USER_PROFILE Profile => AppManager.UserData.m_T_USER_PROFILE;

    /// <summary>Sets the profile page that should also show the new emblem.</summary>
    public void SetProfileUserWindow(Menu_Profile_UserGroup_Profile profile) => _profileWindow = profile;

    public void ClickEmblem(int emblem)
    {
        Node.Get<Animator>().SetTrigger("choose");
        Select(emblem);
    }

    public void ClickOk()
    {
        if (AppManager.UserData.SendEmblem(_select))
        {
            Scene_MenuCube.Instance.RefreshAll();
            if (_profileWindow.IsAlive())
            {
                _profileWindow.UpdateEmblem();
            }
        }

        AnimClose(eResSE.SE_OK);
    }

    protected override void OnStart() => Select(Profile.m_Emblem);

    private void Select(int emblem)
    {
        _select = emblem;
        m_Chosen.SetupNoResponse(emblem, Profile.m_TwitterProfileImageURL);
        var row = M_EMBLEM_LIST.Instance.FindID(emblem);
        m_Name.Text = row?.GetName() ?? "";
        m_Info.Text = row?.GetInfo() ?? "";
        m_Groups.Fill(
            EmblemOrder.GroupsOf(AppManager.UserData),
            (Menu_EmblemGroup heading, (EMBLEM_TYPE Type, List<M_EMBLEM> Emblems) group) =>
                heading.Setup(group.Type, group.Emblems, _select, ClickEmblem));
    }
}
