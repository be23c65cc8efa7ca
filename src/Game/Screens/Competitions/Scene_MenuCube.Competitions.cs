namespace Quillmoor.Game;

/// <content>The ways to the competitions.</content>
public sealed partial class Scene_MenuCube
{
    [Jump("Tournament")]
    public void PopTournamentWindow() => PopupCreate<Menu_GameCompetitions_window>();

    /// <summary>Shows the competition of a link that the player has opened.</summary>
    [Jump("DynamicLinkTournament")]
    public void PopTournamentRegistWindow()
    {
        PopupCreate<Menu_GameCompetitions_window>().SetupDynamicLink(AppPlayerPrefs.TournamentID);
        AppPlayerPrefs.TournamentID = 0;
        AppPlayerPrefs.SaveData();
    }
}
