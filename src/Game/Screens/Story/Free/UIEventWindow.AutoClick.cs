namespace Quillmoor.Game;

/// <content>Turns the pages by itself.</content>
public sealed partial class UIEventWindow
{
    private const float AutoClickTime = 3;

    private float _autoClickRemainTime;

    /// <summary>Whether a page turns without a tap, some seconds after its text is complete.</summary>
    public bool autoClick { get; set; }

    private void StepAutoClick(bool waitsForTap)
    {
        _autoClickRemainTime = autoClick && waitsForTap ? _autoClickRemainTime - AppManager.DeltaTime : AutoClickTime;
        clicked |= _autoClickRemainTime <= 0;
    }
}
