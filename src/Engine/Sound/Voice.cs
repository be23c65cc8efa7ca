using NVorbis;
using SDL;
using static SDL.SDL3;

namespace Quillmoor.Engine;

/// <summary>One sound being played: decodes a little ahead of the device. Filled from the device's own thread.</summary>
internal sealed unsafe class Voice : IDisposable
{
    private const float SecondsAhead = 0.6f;

    private readonly Lock _lock = new();
    private readonly SoundClip _clip;
    private readonly float[] _buffer;
    private readonly bool _loops;
    private readonly int _bytesAhead;
    private VorbisReader _reader;
    private SDL_AudioStream* _stream;
    private long _left;
    private bool _stopped;

    public Voice(SoundClip clip, SDL_AudioDeviceID device, bool loops, float volume)
    {
        _clip = clip;
        _loops = loops;
        _reader = clip.OpenReader();
        _left = _reader.TotalSamples;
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

    /// <summary>Keeps the stream fed; false once everything has been heard.</summary>
    public bool Fill()
    {
        lock (_lock)
        {
            if (_stopped)
            {
                return false;
            }

            while (_left > 0 && SDL_GetAudioStreamQueued(_stream) < _bytesAhead)
            {
                Decode();
            }

            return _left > 0 || SDL_GetAudioStreamAvailable(_stream) > 0;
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
        var channels = _reader.Channels;
        var wanted = (int)Math.Min(_buffer.Length / channels, _left) * channels;
        var count = _reader.ReadSamples(_buffer, 0, wanted);
        _left = count == 0 ? 0 : _left - (count / channels);
        fixed (float* samples = _buffer)
        {
            SDL_PutAudioStreamData(_stream, (nint)samples, count * sizeof(float));
        }

        if (_left > 0)
        {
            return;
        }

        if (_loops && count > 0)
        {
            // Sent back to its start, a reader misses it by part of a block, which clicks: only a fresh one begins at the first sample.
            _reader.Dispose();
            _reader = _clip.OpenReader();
            _left = _reader.TotalSamples;
        }
        else
        {
            SDL_FlushAudioStream(_stream);
        }
    }
}
