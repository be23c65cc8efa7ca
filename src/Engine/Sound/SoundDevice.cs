using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Quillmoor.Engine;

/// <summary>The sound output. The system adds up the voices, and the limiter gets the sum.</summary>
public sealed unsafe class SoundDevice : IDisposable
{
    /// <summary>About 40 ms: enough for a busy machine, and too short to notice after a tap.</summary>
    private const string FramesOfBuffer = "2048";

    private const int MillisecondsBetweenLooks = 20;

    private readonly SDL_AudioDeviceID _device;
    private readonly Limiter _limiter = new();
    private readonly GCHandle _self;
    private readonly ConcurrentQueue<Voice> _started = [];
    private readonly List<Voice> _voices = [];
    private readonly AutoResetEvent _wake = new(false);
    private readonly Thread _feeder;
    private volatile bool _closing;

    private SoundDevice(SDL_AudioDeviceID device)
    {
        _device = device;
        _self = GCHandle.Alloc(this);
        SDL_SetAudioPostmixCallback(device, &Limit, GCHandle.ToIntPtr(_self));
        _feeder = new Thread(Feed) { IsBackground = true, Name = "Sound" };
        _feeder.Start();
    }

    /// <summary>While muted, sounds go on unheard.</summary>
    public bool IsMuted { set => _limiter.IsMuted = value; }

    /// <summary>Opens the default output for the mixer. Without one it logs this and returns false; the game runs without sound.</summary>
    public static bool Open()
    {
        if (!MayHaveSound())
        {
            Log.Info("This machine has no sound.");
            return false;
        }

        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, FramesOfBuffer);
        var device = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO) ? SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null) : 0;
        if (device == 0)
        {
            Log.Warning($"No sound: {SDL_GetError()}");
            return false;
        }

        Mixer.Current.Device = new SoundDevice(device);
        return true;
    }

    public void Dispose()
    {
        Mixer.Current.Device = null;
        _closing = true;
        _wake.Set();
        _feeder.Join();
        _wake.Dispose();
        SDL_CloseAudioDevice(_device);
        _self.Free();
    }

    internal Voice Start(SoundClip clip, SoundGroup group, bool loops, float volume)
    {
        var voice = new Voice(clip, _device, group, loops, volume);
        _started.Enqueue(voice);
        _wake.Set();
        return voice;
    }

    /// <summary>Without a sound card or sound server, Linux's audio libraries would fill the console with errors.</summary>
    private static bool MayHaveSound() => !OperatingSystem.IsLinux()
        || Directory.Exists("/dev/snd")
        || SDL_GetHint(SDL_HINT_AUDIO_DRIVER) is not null
        || Environment.GetEnvironmentVariable("PULSE_SERVER") is not null
        || (Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") is { } run && File.Exists(Path.Combine(run, "pulse", "native")));

    /// <summary>Runs on the system's sound thread.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Limit(nint self, SDL_AudioSpec* format, float* samples, int bytes)
    {
        if (GCHandle.FromIntPtr(self).Target is SoundDevice device)
        {
            device._limiter.Apply(new Span<float>(samples, bytes / sizeof(float)), format->channels);
        }
    }

    /// <summary>Decodes one piece per voice in turn, so that a new voice doesn't wait until the others' buffers are full.</summary>
    private void Feed()
    {
        while (!_closing)
        {
            while (_started.TryDequeue(out var voice))
            {
                _voices.Add(voice);
            }

            var isBusy = false;
            for (var i = _voices.Count - 1; i >= 0; i--)
            {
                isBusy |= Feed(_voices[i]);
                if (_voices[i].HasEnded)
                {
                    _voices[i].Close();
                    _voices.RemoveAt(i);
                }
            }

            if (!isBusy)
            {
                _wake.WaitOne(MillisecondsBetweenLooks);
            }
        }

        _voices.ForEach(voice => voice.Close());
    }

    private static bool Feed(Voice voice)
    {
        try
        {
            return voice.Feed();
        }
        catch (Exception error)
        {
            Log.Warning($"A sound was interrupted: {error.Message}");
            voice.Close();
            return false;
        }
    }
}
