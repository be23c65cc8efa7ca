using SDL;
using static SDL.SDL3;

namespace Quillmoor.Engine;

/// <summary>One sound being played: decodes a little ahead of the device. Filled from the device's own thread.</summary>
internal sealed unsafe class Voice : IDisposable
{
    private const float SecondsAhead = 0.6f;

    private readonly Lock _lock = new();
    private readonly ClipReader _reader;
    private readonly float[] _buffer;
    private readonly int _bytesAhead;
    private SDL_AudioStream* _stream;
    private bool _stopped;

    public Voice(SoundClip clip, SDL_AudioDeviceID device, bool loops, float volume)
    {
        _reader = new ClipReader(clip, loops);
        _buffer = new float[8192 * clip.Channels];
        _bytesAhead = (int)(clip.Rate * SecondsAhead) * clip.Channels * sizeof(float);
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = clip.Channels, freq = clip.Rate };
        _stream = SDL_CreateAudioStream(&format, null);
        Volume = volume;
        Fill();
        SDL_BindAudioStream(device, _stream);
    }

    public float Volume
    {
        set
        {
            lock (_lock)
            {
                if (_stream is not null)
                {
                    SDL_SetAudioStreamGain(_stream, value);
                }
            }
        }
    }

    public void Stop()
    {
        lock (_lock)
        {
            _stopped = true;
        }
    }

    public void TakeOver(SoundClip next)
    {
        lock (_lock)
        {
            _reader.TakeOver(next);
        }
    }

    /// <summary>Keeps the stream fed; false once everything has been heard.</summary>
    public bool Fill()
    {
        lock (_lock)
        {
            if (_stopped)
            {
                return false;
            }

            while (!_reader.IsAtEnd && SDL_GetAudioStreamQueued(_stream) < _bytesAhead)
            {
                Decode();
            }

            return !_reader.IsAtEnd || SDL_GetAudioStreamAvailable(_stream) > 0;
        }
    }

    public void Dispose()
    {
        lock (_lock)
        {
            _stopped = true;
            SDL_DestroyAudioStream(_stream);
            _stream = null;
            _reader.Dispose();
        }
    }

    private void Decode()
    {
        var count = _reader.Read(_buffer);
        fixed (float* samples = _buffer)
        {
            SDL_PutAudioStreamData(_stream, (nint)samples, count * sizeof(float));
        }

        if (_reader.IsAtEnd)
        {
            SDL_FlushAudioStream(_stream);
        }
    }
}
