using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Developers' options and log. Players' builds never enable debug mode.</content>
public sealed partial class AppManager
{
    /// <summary>Opens the developers' window for the current screen.</summary>
    public Node m_DeveloperButton;

    private readonly DebugLog _debugLog = new();

    /// <summary>Set when the program was started for a developer.</summary>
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

    /// <summary>Whether the screen also shows what is meant for those who run the game.</summary>
    public bool isDebugModeOrAdmin => isDebugMode || UserData.IsAdminUser;

    /// <summary>Makes practice battles open the sandbox, in which developers try out units.</summary>
    public bool isUnitDebugMode { get; set; }

    /// <summary>The computer plays the player's battles, and leaves them once they are decided.</summary>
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

    /// <summary>Shows or hides the frame rate.</summary>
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
    /// Hidden in the sandbox, which has its own panel, before and after a fight, when it has no use, and in the settings, where it would
    /// cover text.
    /// </summary>
    private void UpdateDeveloperButton() => m_DeveloperButton.Active = isDebugMode && !Scene_SystemSetting.IsInstance
        && (!Scene_Battle.IsInstance || Scene_Battle.Instance.m_State == Scene_Battle.eState.MAIN);
}
