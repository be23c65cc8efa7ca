using System.Collections.Concurrent;
using SDL;
using static SDL.SDL3;

namespace Quillmoor.Engine;

/// <summary>The sound output: one logical device per group, with that group's volume.</summary>
public sealed unsafe class SoundDevice : IDisposable
{
    /// <summary>About 40 ms: enough for a busy machine, and too short to notice after a tap.</summary>
    private const string FramesOfBuffer = "2048";

    private const int MillisecondsBetweenLooks = 20;

    private readonly SDL_AudioDeviceID[] _devices;
    private readonly ConcurrentQueue<Voice> _started = [];
    private readonly List<Voice> _voices = [];
    private readonly AutoResetEvent _wake = new(false);
    private readonly Thread _feeder;
    private volatile bool _closing;

    private SoundDevice(SDL_AudioDeviceID[] devices)
    {
        _devices = devices;
        _feeder = new Thread(Feed) { IsBackground = true, Name = "Sound" };
        _feeder.Start();
        Mixer.Current.Changed += TakeVolumes;
        TakeVolumes();
    }

    /// <summary>Opens the default output for the mixer. Without one it logs this and returns false; the game runs without sound.</summary>
    public static bool Open()
    {
        if (!MayHaveSound())
        {
            Log.Info("This machine has no sound.");
            return false;
        }

        var groups = Enum.GetValues<SoundGroup>();
        var devices = new SDL_AudioDeviceID[groups.Length];
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, FramesOfBuffer);
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            foreach (var group in groups)
            {
                devices[(int)group] = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
            }
        }

        if (Array.Exists(devices, d => d == 0))
        {
            Log.Warning($"No sound: {SDL_GetError()}");
            return false;
        }

        Mixer.Current.Device = new SoundDevice(devices);
        return true;
    }

    public void Dispose()
    {
        Mixer.Current.Device = null;
        Mixer.Current.Changed -= TakeVolumes;
        _closing = true;
        _wake.Set();
        _feeder.Join();
        _wake.Dispose();
        foreach (var device in _devices)
        {
            SDL_CloseAudioDevice(device);
        }
    }

    internal Voice Start(SoundClip clip, SoundGroup group, bool loops, float volume)
    {
        var voice = new Voice(clip, _devices[(int)group], loops, volume);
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

    private void TakeVolumes()
    {
        foreach (var group in Enum.GetValues<SoundGroup>())
        {
            SDL_SetAudioDeviceGain(_devices[(int)group], Mixer.Current.GainOf(group));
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
            voice.Stop();
            return false;
        }
    }
}
