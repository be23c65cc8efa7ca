using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>
/// What changes while the player is at home. A game day begins: seasons end with it, and it brings what every day brings. Or the last battle,
/// which others kept open, is decided.
/// </content>
public sealed partial class Scene_MenuCube
{
    /// <summary>Seconds in which the others are through, or have been silent for too long.</summary>
    private const double PatienceWithOthers = 15;

    private readonly StartTimeMonitoring _nextNews = new();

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
            SetupAfter(check: true);
        });
        return true;
    }
}
