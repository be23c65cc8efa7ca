using System.Collections;
using Quillmoor.Engine;
using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Game;

/// <summary>Requests the day's login bonus sheets and shows them one after the other.</summary>
public sealed class Menu_LoginBonusContent : Component, IHoldsPlayer
{
    protected override void OnCreate() => AppManager.Instance.PushAndroidBackFunc(new AndroidBackFunc(Node, null));

    protected override void OnStart() => Run(ClaimStamps());

    private static Menu_LoginBonusCommon Create(LoginSheet.eType type, Node parent) => type switch
    {
        LoginSheet.eType.START_DASH => Util.Create<Menu_StartDashBonusWindow>(parent),
        LoginSheet.eType.CAMPAIGN => Util.Create<Menu_CampaignBonusWindow>(parent),
        _ => Util.Create<Menu_LoginBonusWindow>(parent),
    };

    private IEnumerator ClaimStamps()
    {
        var call = new SERVER_TASK_LOGIN();
        call.Request();
        yield return Wait.While(() => AppManager.Server.IsTaskPending(call));
        if (call.IsStateOK)
        {
            Scene_MenuCube.Instance.UpdateUserInfo();
            int[] flags = [NEWS_FLAG_LOGIN_BONUS, NEWS_FLAG_LOGIN_PROMOTION, NEWS_FLAG_LOGIN_START_DASH];
            foreach (var news in flags.Where(AppManager.UserData.IsNewsFlag))
            {
                AppManager.UserData.SendNewsFlag(news, on: false);
            }

            // On its own, because a sheet that can't be shown must not keep the player from the home.
            yield return Run(ShowSheets(call));

            // Some of the rewards are companions.
            Scene_MenuCube.Instance.RefreshUnit(reload: true);
        }

        Node.Destroy();
    }

    private IEnumerator ShowSheets(SERVER_TASK_LOGIN answer)
    {
        // Sheets without a new stamp aren't shown.
        var sheets = LoginSheet.All(answer).Where(sheet => sheet.End > sheet.First).ToArray();
        var isHurried = false;
        Node? previous = null;
        foreach (var (number, sheet) in sheets.Index())
        {
            var window = Create(sheet.Type, Node);
            yield return window.Play(sheet, isHurried, previous, isFollowed: number < sheets.Length - 1);
            (isHurried, previous) = (window.IsHurried, window.Node);
        }
    }
}
