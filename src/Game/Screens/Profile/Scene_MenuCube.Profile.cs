namespace Quillmoor.Game;

/// <content>The windows about players: their pages, and what they choose for their own.</content>
public sealed partial class Scene_MenuCube
{
    /// <summary>Shows a player's page; their own with its other pages, too.</summary>
    /// <param name="userId">0 is the player as well.</param>
    /// <param name="tab">The page on which it opens.</param>
    public Menu_Profile_UserWindow PopProfileUserId(int userId, string tab = null)
    {
        var window = PopupCreate<Menu_Profile_UserWindow>();
        if (userId != 0 && userId != GameData.UserID)
        {
            window.RequestUser(userId);
        }

        window.SetupReturn(tab);
        return window;
    }

    /// <summary>The player's own page, from the header.</summary>
    public void ClickProfile() => PopProfileUser(new JumpWords([]));

    [Jump("ProfileUser")]
    public void PopProfileUser(JumpWords words)
    {
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        PopProfileUserId(0, words.All.ElementAtOrDefault(0));
    }

    /// <summary>Lets the player choose another emblem, which then shows on their page, too.</summary>
    public void PopEmblem(Menu_Profile_UserGroup_Profile profile) =>
        PopupCreate<Menu_EmblemListWindow>().SetProfileUserWindow(profile);
}
