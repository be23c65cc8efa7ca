using SDL;
using static SDL.SDL3;

namespace Quillmoor.Engine;

/// <summary>
/// A sound being played. The game's thread only sets what it wants; the sound thread decodes ahead, so that the game never waits.
/// </summary>
internal sealed unsafe class Voice(SoundClip clip, SoundGroup group, bool loops, float volume)
{
    private const float SecondsAhead = 0.6f;
    private const int FramesAtOnce = 4096;

    /// <summary>A sound that ends within one sample clicks.</summary>
    private const float FadeSeconds = 0.015f;

    private readonly float[] _buffer = new float[FramesAtOnce * clip.Channels];
    private readonly int _bytesAhead = (int)(clip.Rate * SecondsAhead) * clip.Channels * sizeof(float);
    private volatile float _volume = volume;
    private volatile bool _loops = loops;
    private volatile bool _stopped;
    private volatile bool _ended;
    private bool _isFading;
    private SoundClip? _next;
    private ClipReader? _reader;
    private SDL_AudioStream* _stream;

    public float Volume { set => _volume = value; }

    public bool Loops { set => _loops = value; }

    /// <summary>Whether it was played to the end, or stopped and faded out.</summary>
    public bool HasEnded => _ended;

    public void Stop() => _stopped = true;

    public void TakeOver(SoundClip next) => Volatile.Write(ref _next, next);

    /// <summary>Only for the sound thread. What loops goes on with the next output; all else would come late, and everything at once.</summary>
    public void LoseOutput()
    {
        _ended |= !_loops;
        SDL_DestroyAudioStream(_stream);
        _stream = null;
    }

    /// <summary>Decodes the next piece if the buffer is running low; returns false if it isn't. Only for the sound thread.</summary>
    /// <param name="output">0 if there is none.</param>
    public bool Feed(SDL_AudioDeviceID output)
    {
        _ended |= output == 0 && (_stopped || !_loops);
        if (_ended || output == 0)
        {
            return false;
        }

        if (_stopped)
        {
            End();
            return false;
        }

        if (_stream is null)
        {
            Begin(output);
        }

        SDL_SetAudioStreamGain(_stream, _volume * Mixer.Current.GainOf(group) * Limiter.Share);
        if (Interlocked.Exchange(ref _next, null) is { } next)
        {
            _reader!.TakeOver(next);
        }

        _reader!.Loops = _loops;
        if (_reader.IsAtEnd)
        {
            _ended = SDL_GetAudioStreamAvailable(_stream) <= 0;
            return false;
        }

        if (SDL_GetAudioStreamQueued(_stream) >= _bytesAhead)
        {
            return false;
        }

        Decode();
        return true;
    }

    /// <summary>Only for the sound thread.</summary>
    public void Close()
    {
        _ended = true;
        SDL_DestroyAudioStream(_stream);
        _stream = null;
        _reader?.Dispose();
        _reader = null;
    }

    private void Begin(SDL_AudioDeviceID output)
    {
        _reader ??= new ClipReader(clip, _loops);
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = clip.Channels, freq = clip.Rate };
        _stream = SDL_CreateAudioStream(&format, null);

        // An unbound stream doesn't know the device's format and accepts no data.
        Check(SDL_BindAudioStream(output, _stream));
    }

    private void End()
    {
        if (!_isFading && _stream is not null)
        {
            _isFading = true;
            FadeOut();
        }

        _ended = _stream is null || SDL_GetAudioStreamAvailable(_stream) <= 0;
    }

    /// <summary>Replaces what was decoded ahead by its first milliseconds, fading.</summary>
    private void FadeOut()
    {
        SDL_AudioSpec format = default;
        SDL_LockAudioStream(_stream);
        SDL_GetAudioStreamFormat(_stream, null, &format);
        var rest = new float[(int)(format.freq * FadeSeconds) * format.channels];
        fixed (float* samples = rest)
        {
            var count = Math.Max(0, SDL_GetAudioStreamData(_stream, (nint)samples, rest.Length * sizeof(float))) / sizeof(float);
            for (var i = 0; i < count; i++)
            {
                rest[i] *= 1 - ((float)i / count);
            }

            SDL_ClearAudioStream(_stream);
            SDL_SetAudioStreamFormat(_stream, &format, null);
            SDL_SetAudioStreamGain(_stream, 1);
            SDL_PutAudioStreamData(_stream, (nint)samples, count * sizeof(float));
        }

        SDL_FlushAudioStream(_stream);
        SDL_UnlockAudioStream(_stream);
    }

    private void Decode()
    {
        var count = _reader!.Read(_buffer);
        fixed (float* samples = _buffer)
        {
            Check(SDL_PutAudioStreamData(_stream, (nint)samples, count * sizeof(float)));
        }

        if (_reader.IsAtEnd)
        {
            SDL_FlushAudioStream(_stream);
        }
    }

    private static void Check(bool done)
    {
        if (!done)
        {
            throw new InvalidOperationException(SDL_GetError());
        }
    }
}
