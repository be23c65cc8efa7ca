using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>
/// What changes while the player is at home. A game day begins: seasons end with it, and it brings what every day brings. Or the last
/// battle, which others kept open, is decided. And there are short notices of the server, which wait in the settings until the player has
/// been told everything else.
/// </content>
public sealed partial class Scene_MenuCube
{
    /// <summary>Seconds in which the others are through, or have been silent for too long.</summary>
    private const double PatienceWithOthers = 15;

    /// <summary>
    /// Seconds until what friends did is known at the latest: a friend who calls to battle waits, and nothing wakes a desktop.
    /// </summary>
    private const float NoticeTime = 10;

    private readonly StartTimeMonitoring _nextNews = new();
    private bool _toastStart;
    private Menu_ToastContent _toastContent;

    /// <summary>A friend has sent something that the player hasn't seen yet.</summary>
    public static bool ToastFriend { get; set; }

    private void AwaitNews()
    {
        _nextNews.Reset();
        _nextNews.Collection(AppDateTime.GetResetDaily());
        if (Scene_Battle.s_LastReport is { m_IsPutOff: true })
        {
            Scene_Battle.s_LastReport = null;
            _nextNews.Collection(DateText.Write(AppDateTime.GetNow().AddSeconds(PatienceWithOthers)));
        }
    }

    /// <summary>True when there are some: the home then shows and tells what whoever comes home now would learn.</summary>
    private bool TakeNews()
    {
        if (!_nextNews.Check())
        {
            return false;
        }

        AwaitNews();
        AppManager.UserData.LoadUserData();
        AppManager.Server.Ask(this, AppManager.UserData.m_LastTask, _ =>
        {
            RefreshAll();

            // They know what opens until tomorrow, and nothing of the days after that.
            GetMenuShop().Setup();
            Cube.Faces[(int)eMenu.GACHA].Setup();
            SetupAfter(check: true);
        });
        return true;
    }

    private void ExecToasts()
    {
        AppManager.Server.NetwarkCheckTimeCall(NoticeTime);

        // Notices would lie on top of whatever holds the home.
        if (_toastStart && !IsHeld && !_toastContent.IsAlive() && AppPlayerPrefs.GetToastNum() > 0
            && AppPlayerPrefs.GetToastList() is { Count: > 0 } toasts)
        {
            _toastContent = Menu_ToastContent.Create(AppManager.GetPopupNode, toasts);
        }
    }
}
