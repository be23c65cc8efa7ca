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

    private readonly StartTimeMonitoring m_NextNews = new();

    private void AwaitNews()
    {
        m_NextNews.Reset();
        m_NextNews.Collection(AppDateTime.GetResetDaily());
        if (Scene_Battle.s_LastReport is { m_IsPutOff: true })
        {
            Scene_Battle.s_LastReport = null;
            m_NextNews.Collection(DateText.Write(AppDateTime.GetNow().AddSeconds(PatienceWithOthers)));
        }
    }

    /// <summary>True when there are some: the home then shows and tells what whoever comes home now would learn.</summary>
    private bool TakeNews()
    {
        if (!m_NextNews.Check())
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
