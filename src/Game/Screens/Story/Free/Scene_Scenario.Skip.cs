namespace Quillmoor.Game;

/// <content>For stories that have to be read in full.</content>
public sealed partial class Scene_Scenario
{
    /// <summary>Sets whether the next story has buttons for leaving it and for turning its pages.</summary>
    public static void SetScenarioSkip(bool enable) =>
        UIEventWindow.IsEnablePageSkip = UIEventWindow.IsEnablePagePrev = UIEventWindow.IsEnablePageNext = enable;
}
