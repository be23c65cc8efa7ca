using SDL;
using static SDL.SDL3;

namespace Quillmoor.Engine;

/// <summary>The machine's sound output: one logical device for each group, with that group's volume.</summary>
public sealed unsafe class SoundDevice : IDisposable
{
    private readonly SDL_AudioDeviceID[] _devices;
    private readonly List<Voice> _voices = [];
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

    /// <summary>
    /// Opens the default output for the mixer; false, with a line in the log, where there is none. The game plays on without.
    /// </summary>
    public static bool Open()
    {
        if (!MayHaveSound())
        {
            Log.Info("This machine has no sound.");
            return false;
        }

        var groups = Enum.GetValues<SoundGroup>();
        var devices = new SDL_AudioDeviceID[groups.Length];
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
        _feeder.Join();
        foreach (var voice in _voices)
        {
            voice.Dispose();
        }

        foreach (var device in _devices)
        {
            SDL_CloseAudioDevice(device);
        }
    }

    internal Voice Start(SoundClip clip, SoundGroup group, bool loops, float volume)
    {
        var voice = new Voice(clip, _devices[(int)group], loops, volume);
        lock (_voices)
        {
            _voices.Add(voice);
        }

        return voice;
    }

    /// <summary>Without a card or a sound server Linux would fill the console with its own complaints.</summary>
    private static bool MayHaveSound() => !OperatingSystem.IsLinux()
        || Directory.Exists("/dev/snd")
        || Environment.GetEnvironmentVariable("SDL_AUDIO_DRIVER") is not null
        || (Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") is { } run && File.Exists(Path.Combine(run, "pulse", "native")));

    private void TakeVolumes()
    {
        foreach (var group in Enum.GetValues<SoundGroup>())
        {
            SDL_SetAudioDeviceGain(_devices[(int)group], Mixer.Current.GainOf(group));
        }
    }

    private void Feed()
    {
        while (!_closing)
        {
            lock (_voices)
            {
                for (var i = _voices.Count - 1; i >= 0; i--)
                {
                    if (!_voices[i].Fill())
                    {
                        _voices[i].Dispose();
                        _voices.RemoveAt(i);
                    }
                }
            }

            Thread.Sleep(20);
        }
    }
}
