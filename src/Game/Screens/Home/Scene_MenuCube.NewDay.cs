using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>A game day that begins while the player is at home. Seasons end with it, and it brings what every day brings.</content>
public sealed partial class Scene_MenuCube
{
    private readonly StartTimeMonitoring m_NextDay = new();

    private void AwaitNewDay()
    {
        m_NextDay.Reset();
        m_NextDay.Collection(AppDateTime.GetResetDaily());
    }

    /// <summary>True when one has begun: the home then shows and tells what whoever comes home now would learn.</summary>
    private bool GreetNewDay()
    {
        if (!m_NextDay.Check())
        {
            return false;
        }

        AwaitNewDay();
        AppManager.UserData.LoadUserData();
        AppManager.Server.Ask(this, AppManager.UserData.m_LastTask, _ =>
        {
            RefreshAll();
            SetupAfter(check: true);
        });
        return true;
    }
}
