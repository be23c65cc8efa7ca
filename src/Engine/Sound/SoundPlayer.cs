namespace Quillmoor.Engine;

/// <summary>Plays one clip at a time, looped or once; overlapping starts of it are mixed.</summary>
public sealed class SoundPlayer : Component
{
    private readonly List<Voice> _voices = [];
    private double _start;
    private double _end;
    private float _volume = 1;

    public SoundClip? Clip { get; set; }

    /// <summary>A sound that is playing when this is switched off still plays to its end.</summary>
    public bool Loops
    {
        get;
        set
        {
            if (field && !value && IsPlaying)
            {
                var now = World.Clock.Real;
                _end = now + Clip!.Seconds - ((now - _start) % Clip.Seconds);
                _voices.ForEach(voice => voice.Loops = false);
            }

            field = value;
        }
    }

    public SoundGroup Group { get; set; } = SoundGroup.Effects;

    /// <summary>Starts when its node is shown.</summary>
    public bool PlaysWhenShown { get; set; }

    public float Volume
    {
        get => _volume;
        set
        {
            _volume = Math.Clamp(value, 0, 1);
            foreach (var voice in _voices)
            {
                voice.Volume = _volume;
            }
        }
    }

    public bool IsPlaying => Clip is not null && _end > World.Clock.Real;

    /// <param name="overlapping">Keeps earlier sounds of this player going.</param>
    public void Play(bool overlapping = false)
    {
        if (!overlapping)
        {
            Stop();
        }

        if (Clip is { } clip)
        {
            _start = World.Clock.Real;
            _end = Loops ? double.PositiveInfinity : _start + clip.Seconds;
            if (Mixer.Current.Device is { } device)
            {
                _voices.RemoveAll(voice => voice.HasEnded);
                _voices.Add(device.Start(clip, Group, Loops, Volume));
            }
        }
    }

    /// <summary>Switches to another clip, without a gap, when the music has finished its current bar.</summary>
    public void TakeOver(SoundClip next)
    {
        var joins = IsPlaying && Clip is { } clip && clip.Rate == next.Rate && clip.Channels == next.Channels;
        Clip = next;
        if (joins)
        {
            _voices.ForEach(voice => voice.TakeOver(next));
        }
        else
        {
            Play();
        }
    }

    public void Stop()
    {
        _end = 0;
        _voices.ForEach(voice => voice.Stop());
        _voices.Clear();
    }

    protected internal override void OnEnable()
    {
        if (PlaysWhenShown)
        {
            Play();
        }
    }

    protected internal override void OnDisable() => Stop();
}
