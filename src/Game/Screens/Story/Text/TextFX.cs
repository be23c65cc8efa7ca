using System.Collections;
using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Text that writes itself, letter by letter, and does what its tags say when their time has come; see <see cref="ScenarioReader"/>.
/// A tap leads to the next place where readers may rest.
/// </summary>
public sealed partial class TextFX : GlyphVisual
{
    /// <summary>A tap that comes sooner waits, or the one that turned the page would hurry the next.</summary>
    private const float TapsFrom = 0.2f;

    private ScenarioText _page = new();
    private float _time;
    private float _alpha = 1;
    private float _alphaTo = 1;
    private float _alphaFrom = 1;
    private float _alphaTweenDuration;
    private float _alphaTweenBeginTime;

    /// <summary>Puts the lines' middle on the node instead of their top.</summary>
    public bool IsCentred { get; set; }

    /// <summary>Opacity that the page's player gives it.</summary>
    public float alpha { get; set; } = 1;

    /// <summary>What commands act on; none for a text that only shows itself.</summary>
    public IScenarioStage Stage { get; set; }

    /// <summary>How fast the clock runs; stays from text to text.</summary>
    public float m_speed { get; set; } = 1;

    public string CommandText
    {
        get;
        set => field = value.Replace("\\n", "\n");
    } = "";

    public bool isWaiting { get; private set; }

    public bool isPlaying { get; private set; }

    /// <summary>The last letter that has begun to appear: there the pen is.</summary>
    public TextSlot LastWritten => _page.Slots.FindLast(slot => slot.delay <= _time && isPlaying);

    public List<StoryRole> Cast => _page.Cast;

    /// <summary>Something is still to come before the text is whole.</summary>
    public bool IsPlaying() => _page.SkipPoints.Count > 0 && _time < _page.SkipPoints[^1];

    /// <summary>Reads and lays out the text; it begins with <see cref="Play"/>.</summary>
    public void CreateSprites()
    {
        _page = ScenarioReader.Read(CommandText, Measure, Stage, IsCentred);
        m_speed = _page.Speed ?? m_speed;
        _time = 0;
        _drawn = null;
    }

    public void Play()
    {
        isPlaying = true;
        _alpha = _alphaTo = 1;
    }

    public void Stop() => isWaiting = isPlaying = false;

    /// <summary>Leaps to the next place to rest; what lies before it happens at once, or not at all.</summary>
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
            command.Skip(Stage);
        }
    }

    /// <summary>Lets the text's opacity glide, on the text's own clock.</summary>
    public void TweenTextAlpha(float target, float duration) =>
        (_alphaFrom, _alphaTo, _alphaTweenDuration, _alphaTweenBeginTime) = (_alpha, target, duration, _time);

    /// <summary>Acts on taps until the reader has had enough of the page.</summary>
    public IEnumerator WaitForFinish()
    {
        if (!IsPlaying())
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

    /// <summary>Nothing happens before the text begins, nor once it was stopped.</summary>
    /// <param name="seconds">Real ones; the text's own clock may run faster.</param>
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
            command.Exec(Stage);
        }
    }

    protected override void OnStep() => Advance(AppManager.DeltaTime);

    /// <summary>Those whose time has come, each once. Without a stage there is nothing that they could act on.</summary>
    private List<Command> TakeCommands(Func<Command, bool> isDue)
    {
        var due = _page.Commands.TakeWhile(isDue).ToList();
        _page.Commands.RemoveRange(0, due.Count);
        return Stage is null ? [] : due;
    }
}
