using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// A single sound that can loop, fade and overlap others. The manager limits how often a clip plays at once: every accepted start is
/// released exactly once, when the sound ends or is replaced, stopped or destroyed.
/// </summary>
public sealed class SoundPlay : Component
{
    private SoundPlayer? _player;
    private eState _state;
    private double _startTime;
    private float _fadeTime;
    private float _fadeFrom;
    private string? _name;
    private bool _isDestroyedAtEnd = true;

    private enum eState
    {
        NONE = 0,
        FADE_IN = 1,
        FADE_OUT = 2,
    }

    private SoundPlayer Player => _player ??= Node.GetOrAdd<SoundPlayer>();

    public void Play(SoundClip? clip) => PlayCore(clip, 1, loop: false);

    public void PlayLoop(SoundClip? clip) => PlayCore(clip, 1, loop: true);

    public void PlayFade(SoundClip? clip, float seconds)
    {
        if (PlayCore(clip, 0, loop: true))
        {
            Fade(eState.FADE_IN, seconds);
        }
    }

    /// <summary>Fades out from the current volume, then ends.</summary>
    public void StopFade(float seconds) => Fade(eState.FADE_OUT, seconds);

    public void Stop() => End();

    public void SetVolume(float volume) => Player.Volume = volume;

    public void SetLoop(bool loop) => Player.Loops = loop;

    /// <summary>False keeps the object for reuse when the sound has ended.</summary>
    public void SetDestroy(bool destroy) => _isDestroyedAtEnd = destroy;

    /// <summary>False when this clip is already playing too often; then nothing plays, and a one-time object is destroyed.</summary>
    public bool PlayCore(SoundClip? clip, float volume, bool loop)
    {
        Enabled = true;
        GiveBack();
        if (clip is null)
        {
            Log.Warning("NULL SE!!");
        }
        else if (AppManager.Instance.SoundStart(clip.Name))
        {
            _name = clip.Name;
        }
        else
        {
            End();
            return false;
        }

        _state = eState.NONE;
        Player.Clip = clip;
        Player.Loops = loop;
        Player.Volume = loop || clip is null ? volume : volume * AppManager.Instance.SoundShare(clip.Name);
        Player.Play();
        return true;
    }

    protected override void OnStep()
    {
        var passed = _fadeTime > 0 ? Time.Since(_startTime) / _fadeTime : 1;
        if (_state == eState.FADE_OUT)
        {
            Player.Volume = _fadeFrom * Math.Max(0, 1 - passed);
            if (passed >= 1)
            {
                End();
                return;
            }
        }
        else if (_state == eState.FADE_IN)
        {
            Player.Volume = Math.Min(1, passed);
            if (passed >= 1)
            {
                _state = eState.NONE;
            }
        }

        if (!Player.IsPlaying)
        {
            End();
        }
    }

    protected override void OnDestroy() => GiveBack();

    private void Fade(eState direction, float seconds)
    {
        _state = direction;
        _startTime = Time.Now;
        _fadeTime = seconds;
        _fadeFrom = Player.Volume;
    }

    private void End()
    {
        GiveBack();
        if (_isDestroyedAtEnd)
        {
            Node.Destroy();
            return;
        }

        Player.Stop();
        Enabled = false;
    }

    private void GiveBack()
    {
        if (_name is not null && AppManager.IsInstance)
        {
            AppManager.Instance.SoundEnd(_name);
        }

        _name = null;
    }
}
