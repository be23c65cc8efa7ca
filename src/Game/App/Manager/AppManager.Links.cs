using System.Globalization;
using System.Web;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Handles links that the player opened outside of the game.</content>
public sealed partial class AppManager
{
    /// <summary>Stores a link's parameters for the screens that use them.</summary>
    public static void OnDynamicLink(string link)
    {
        Log.Info("Received dynamic link " + link);
        var query = Uri.TryCreate(link, UriKind.Absolute, out var address) ? address.Query : "";
        AppGlobalParam.m_DynamicLinksParam = [.. HttpUtility.ParseQueryString(query).AsEnumerable()];
        if ((AppGlobalParam.GetDynamicLinksParam(AppConfig.DYNAMIC_LINKS_INVITE).Value
            ?? AppGlobalParam.GetDynamicLinksParam(AppConfig.DYNAMIC_LINKS_EVENT).Value) is { } code)
        {
            Log.Info("Invite id:" + code);
            AppPlayerPrefs.InviteId = code;
            AppPlayerPrefs.SaveData();
        }

        // Links can come from anywhere, so the number may be invalid.
        if (int.TryParse(
            AppGlobalParam.GetDynamicLinksParam(AppConfig.DYNAMIC_LINKS_TOURNAMENT).Value,
            NumberStyles.None, CultureInfo.InvariantCulture, out var competition))
        {
            Log.Info($"tournamentID id:{competition}");
            AppPlayerPrefs.TournamentID = competition;
            AppPlayerPrefs.SaveData();
        }
    }
}
