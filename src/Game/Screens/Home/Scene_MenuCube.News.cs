using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>
/// Changes while the player is at home: a new game day, which ends seasons and brings daily content; the result of the last battle, if
/// other players were still fighting it; and short notices from the server, which wait until the player has been told everything else.
/// </content>
public sealed partial class Scene_MenuCube
{
    /// <summary>Seconds after which the other players have finished the battle or timed out.</summary>
    private const double PatienceWithOthers = 15;

    /// <summary>
    /// Maximum delay, in seconds, for news from friends: a friend who calls to battle is waiting, and a desktop gets no push notifications.
    /// </summary>
    private const float NoticeTime = 10;

    private readonly StartTimeMonitoring _nextNews = new();
    private double _nextNotices;
    private bool _toastStart;

    /// <summary>Whether the window to which the player came back is still open.</summary>
    private bool _isBackInWindow;

    private Menu_ToastContent? _toastContent;

    /// <summary>Whether a friend has sent something that the player hasn't seen yet.</summary>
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

    /// <summary>Returns true when there is news: the home is then refreshed, and shows the same windows as after coming home.</summary>
    private bool TakeNews()
    {
        if (!_nextNews.Check())
        {
            return false;
        }

        AwaitNews();
        AppManager.UserData.LoadUserData();
        AppManager.Server.AwaitUserData(this, () =>
        {
            RefreshAll();

            // They only know the offers until the end of the day.
            GetMenuShop().Setup();
            Cube.Faces[(int)eMenu.GACHA].Setup();
            SetupAfter(check: true);
        });
        return true;
    }

    private void ExecToasts()
    {
        // From a battle of a competition, for example, players return to its window and may stay there, whatever else waits for them at home.
        _isBackInWindow &= IsWindowOpen;

        // Notices would cover whatever holds the home. Until they can be shown it doesn't ask for more: on the server, a call to battle can still
        // be withdrawn.
        if (IsHeld || _toastContent.IsAlive() || !(_toastStart || _isBackInWindow))
        {
            return;
        }

        if (Time.Now >= _nextNotices && AppManager.Server.IsIdle)
        {
            _nextNotices = Time.Now + NoticeTime;
            new APP_NET_CHECK_TASK().Request();
        }

        if (AppPlayerPrefs.GetToastNum() > 0 && AppPlayerPrefs.GetToastList() is { Count: > 0 } toasts)
        {
            _toastContent = Menu_ToastContent.Create(AppManager.GetPopupNode, toasts);
        }
    }
}
