using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Switches and log of developers. Nothing in the players' program turns the first of them on.</content>
public sealed partial class AppManager
{
    /// <summary>Opens the window with which developers change what they look at.</summary>
    public Node m_DeveloperButton;

    private readonly DebugLog _debugLog = new();

    /// <summary>The program was started for a developer.</summary>
    public static bool BeginsInDebugMode { get; set; }

    public bool isDebugMode
    {
        get;
        set
        {
            field = value;
            UpdateDeveloperButton();
        }
    } = BeginsInDebugMode;

    /// <summary>Practice battles are the sandbox, in which developers try units out.</summary>
    public bool isUnitDebugMode { get; set; }

    /// <summary>The computer plays the player's battles, and leaves them when they are decided.</summary>
    public bool isAutoPlayMode { get; set; }

    public eGameMode GameMode { get; set; } = eGameMode.CPU;

    public void AddLog(LogType type, string text)
    {
        if (AppGlobalParam.m_DebugLogEnable)
        {
            _debugLog.Add(type, text);
        }
    }

    public void ClearLog() => _debugLog.Clear();

    public IReadOnlyCollection<DebugLogData> GetLogList() => _debugLog.m_DebugLogList;

    /// <summary>Shows how many frames a second brings, or hides it.</summary>
    public void Click_FPS() => m_fps.Active = !m_fps.Active;

    public void OpenDeveloperWindow()
    {
        if (Scene_Battle.IsInstance)
        {
            Scene_Battle.Instance.OpenDebugWindow();
        }
        else if (m_PopupNode.Find(nameof(Menu_SettingWindow)) is null)
        {
            Util.Create<Menu_SettingWindow>(m_PopupNode);
        }
    }

    /// <summary>
    /// The sandbox has a panel of its own, before and after a fight there is nothing to order, and among the settings it would lie on their
    /// lines.
    /// </summary>
    private void UpdateDeveloperButton() => m_DeveloperButton.Active = isDebugMode && !Scene_SystemSetting.IsInstance
        && (!Scene_Battle.IsInstance || Scene_Battle.Instance.m_State == Scene_Battle.eState.MAIN);
}
