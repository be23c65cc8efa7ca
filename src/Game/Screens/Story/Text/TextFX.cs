using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Text that appears letter by letter and runs the commands of its tags at their time; see <see cref="ScenarioReader"/>. A tap skips to the
/// next resting point.
/// </summary>
public sealed partial class TextFX : GlyphVisual
{
    /// <summary>Seconds for which taps are held back, or the one that turned the page would also skip ahead on the next.</summary>
    private const float TapsFrom = 0.2f;

    private ScenarioText _page = new();
    private float _time;
    private float _alpha = 1;
    private float _alphaTo = 1;
    private float _alphaFrom = 1;
    private float _alphaTweenDuration;
    private float _alphaTweenBeginTime;

    /// <summary>Centres the lines vertically on the node instead of starting there.</summary>
    public bool IsCentred { get; set; }

    /// <summary>Opacity set from outside.</summary>
    public float alpha { get; set; } = 1;

    /// <summary>The target of the commands; null for a text without any.</summary>
    public IScenarioStage? Stage { get; set; }

    /// <summary>Speed of the text's clock; kept for the following texts.</summary>
    public float m_speed { get; set; } = 1;

    public string CommandText
    {
        get;
        set => field = value.Replace("\\n", "\n");
    } = "";

    public bool isWaiting { get; private set; }

    public bool isPlaying { get; private set; }

    /// <summary>The last letter that has started to appear, which is where the pen is.</summary>
    public TextSlot? LastWritten => _page.Slots.FindLast(slot => slot.delay <= _time && isPlaying);

    public List<StoryRole> Cast => _page.Cast;

    /// <summary>Whether the text is still incomplete.</summary>
    public bool IsPlaying() => _page.SkipPoints.Count > 0 && _time < _page.SkipPoints[^1];

    /// <summary>Parses and lays out the text; call <see cref="Play"/> to start it.</summary>
    public void CreateSprites()
    {
        _page = ScenarioReader.Read(CommandText, Measure, Stage, IsCentred);
        m_speed = _page.Speed ?? m_speed;
        _time = 0;
        _complete = _page.Slots.Select(slot => slot.delay + Math.Max(slot.duration, 0)).DefaultIfEmpty().Max();
        _drawn = null;
    }

    public void Play()
    {
        isPlaying = true;
        _alpha = _alphaTo = 1;
    }

    public void Stop() => isWaiting = isPlaying = false;

    /// <summary>Skips to the next resting point. Commands before it run at once, or are left out.</summary>
    public void Skip()
    {
        var points = _page.SkipPoints;
        points.RemoveRange(0, points.TakeWhile(point => point < _time).Count());
        if (points.Count == 0 || points[0] <= 0)
        {
            return;
        }

        _time = points[0];
        foreach (var command in TakeCommands(command => command.startTime < _time))
        {
            command.Skip(Stage!);
        }
    }

    /// <summary>Changes the text's opacity gradually, timed by the text's own clock.</summary>
    public void TweenTextAlpha(float target, float duration) =>
        (_alphaFrom, _alphaTo, _alphaTweenDuration, _alphaTweenBeginTime) = (_alpha, target, duration, _time);

    /// <summary>Handles taps until the reader leaves the page.</summary>
    public IEnumerator WaitForFinish()
    {
        if (Stage is null || !IsPlaying())
        {
            yield break;
        }

        Stage.clicked = false;
        isWaiting = true;
        var waited = 0f;
        while (isWaiting)
        {
            if (!Stage.disableSkip && waited > TapsFrom && Stage.clicked)
            {
                Stage.clicked = false;
                if (!IsPlaying())
                {
                    isWaiting = false;
                    yield break;
                }

                Skip();
            }

            if (!Stage.waitForClick && !IsPlaying())
            {
                yield break;
            }

            waited += AppManager.DeltaTime;
            yield return null;
        }
    }

    /// <summary>Does nothing before the text has started or after it was stopped.</summary>
    /// <param name="seconds">Real time; the text's own clock may run faster.</param>
    public void Advance(float seconds)
    {
        if (!isPlaying)
        {
            return;
        }

        _time += seconds * m_speed;
        if (_alpha != _alphaTo)
        {
            var done = _alphaTweenDuration > 0 ? (_time - _alphaTweenBeginTime) / _alphaTweenDuration : 1;
            _alpha = done >= 1 ? _alphaTo : float.Lerp(_alphaFrom, _alphaTo, Math.Max(done, 0));
        }

        foreach (var command in TakeCommands(command => command.startTime <= _time))
        {
            command.Exec(Stage!);
        }
    }

    protected override void OnStep() => Advance(AppManager.DeltaTime);

    /// <summary>Removes and returns the commands that are due. Without a stage they are discarded.</summary>
    private List<Command> TakeCommands(Func<Command, bool> isDue)
    {
        var due = _page.Commands.TakeWhile(isDue).ToList();
        _page.Commands.RemoveRange(0, due.Count);
        return Stage is null ? [] : due;
    }
}
