using SDL;
using static SDL.SDL3;

namespace Quillmoor.Engine;

/// <summary>
/// A sound being played. The game's thread only sets what it wants; the sound thread decodes ahead, so that the game never waits.
/// </summary>
internal sealed unsafe class Voice(SoundClip clip, SDL_AudioDeviceID device, bool loops, float volume)
{
    private const float SecondsAhead = 0.6f;
    private const int FramesAtOnce = 4096;

    private readonly float[] _buffer = new float[FramesAtOnce * clip.Channels];
    private readonly int _bytesAhead = (int)(clip.Rate * SecondsAhead) * clip.Channels * sizeof(float);
    private volatile float _volume = volume;
    private volatile bool _stopped;
    private SoundClip? _next;
    private ClipReader? _reader;
    private SDL_AudioStream* _stream;

    public float Volume { set => _volume = value; }

    /// <summary>Whether it was played to the end or stopped.</summary>
    public bool HasEnded => _stopped;

    public void Stop() => _stopped = true;

    public void TakeOver(SoundClip next) => Volatile.Write(ref _next, next);

    /// <summary>Decodes the next piece if the buffer is running low; returns false if it isn't. Only for the sound thread.</summary>
    public bool Feed()
    {
        if (_stopped)
        {
            return false;
        }

        if (_reader is null)
        {
            Begin();
        }

        SDL_SetAudioStreamGain(_stream, _volume);
        if (Interlocked.Exchange(ref _next, null) is { } next)
        {
            _reader!.TakeOver(next);
        }

        if (_reader!.IsAtEnd)
        {
            _stopped = SDL_GetAudioStreamAvailable(_stream) <= 0;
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
        _stopped = true;
        SDL_DestroyAudioStream(_stream);
        _stream = null;
        _reader?.Dispose();
    }

    private void Begin()
    {
        _reader = new ClipReader(clip, loops);
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = clip.Channels, freq = clip.Rate };
        _stream = SDL_CreateAudioStream(&format, null);

        // An unbound stream doesn't know the device's format and accepts no data.
        Check(SDL_BindAudioStream(device, _stream));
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
