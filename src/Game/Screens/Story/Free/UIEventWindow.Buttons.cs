namespace Quillmoor.Game;

/// <content>Lets a story do without some of its buttons; see <see cref="Scene_Scenario.SetScenarioSkip"/>.</content>
public sealed partial class UIEventWindow
{
    private bool _hasNext = true;

    /// <summary>Whether the next story has a button that leaves it.</summary>
    public static bool IsEnablePageSkip { get; set; } = true;

    public static bool IsEnablePagePrev { get; set; } = true;

    public static bool IsEnablePageNext { get; set; } = true;

    /// <summary>The story after this one has all buttons again.</summary>
    private void TakeButtons()
    {
        (skipBtn.Active, prevBtn.Active, _hasNext) = (IsEnablePageSkip, IsEnablePagePrev, IsEnablePageNext);
        IsEnablePageSkip = IsEnablePagePrev = IsEnablePageNext = true;
    }
}
