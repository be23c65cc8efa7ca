using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Fades in the rows of a list one after another.</summary>
public sealed class PresetAnimCanvasGroup : Component
{
    private const float DelayTime = 0.05f;
    private const float AnimTime = 0.2f;

    private eState _state;
    private double _startTime;

    private enum eState
    {
        NONE = 0,
        FADE_IN = 1,
        END = 2,
    }

    /// <param name="index">Number of the row: later ones start later.</param>
    public void PlayFadeIn(int index)
    {
        Enabled = true;
        _startTime = Time.Now + (index * DelayTime);
        _state = eState.FADE_IN;
        Node.GetOrAdd<Group>().Opacity = 0;
    }

    /// <summary>The same, but only the first time, which goes on if the row gets another item meanwhile.</summary>
    public void PlayFadeIn_One(int index)
    {
        if (_state == eState.NONE)
        {
            PlayFadeIn(index);
        }
    }

    protected override void OnCreate() => Enabled = _state == eState.FADE_IN;

    protected override void OnStep()
    {
        var done = Time.Since(_startTime) / AnimTime;
        Node.Get<Group>().Opacity = Math.Clamp(done, 0, 1);
        if (done >= 1)
        {
            _state = eState.END;
            Enabled = false;
        }
    }
}
