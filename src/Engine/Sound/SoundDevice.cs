using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Quillmoor.Engine;

/// <summary>
/// The sound output. The system adds up the voices, and the limiter gets the sum. The library doesn't return to a sound server that was
/// restarted, so this opens another output when one is lost, or when the first one comes.
/// </summary>
public sealed unsafe class SoundDevice : IDisposable
{
    /// <summary>About 40 ms: enough for a busy machine, and too short to notice after a tap.</summary>
    private const string FramesOfBuffer = "2048";

    private const int MillisecondsBetweenLooks = 20;

    private const int MillisecondsBetweenChecks = 1500;

    /// <summary>A sound server needs some time to start, and each attempt fills the console with the libraries' errors.</summary>
    private const int MillisecondsOfAttempts = 30_000;

    private static readonly string Server = Path.Combine(Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") ?? "/", "pulse", "native");

    private readonly Limiter _limiter = new();
    private readonly GCHandle _self;
    private readonly ConcurrentQueue<Voice> _started = [];
    private readonly List<Voice> _voices = [];
    private readonly AutoResetEvent _wake = new(false);
    private readonly Thread _feeder;
    private volatile bool _closing;

    /// <summary>0 while there is none.</summary>
    private SDL_AudioDeviceID _output;

    private DateTime _lastChange = LastChange();
    private long _attemptsEnd;
    private long _nextCheck = Environment.TickCount64 + MillisecondsBetweenChecks;

    private SoundDevice()
    {
        _self = GCHandle.Alloc(this);
        OpenOutput();
        _feeder = new Thread(Feed) { IsBackground = true, Name = "Sound" };
        _feeder.Start();
    }

    /// <summary>While muted, sounds go on unheard.</summary>
    public bool IsMuted { set => _limiter.IsMuted = value; }

    /// <summary>Lets the mixer use the default output. Returns false if there is none yet; the game then runs without sound.</summary>
    public static bool Open()
    {
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, FramesOfBuffer);
        var device = new SoundDevice();
        Mixer.Current.Device = device;
        if (device._output == 0)
        {
            Log.Info($"There is no sound yet. {SDL_GetError()}");
        }

        return device._output != 0;
    }

    public void Dispose()
    {
        Mixer.Current.Device = null;
        _closing = true;
        _wake.Set();
        _feeder.Join();
        _wake.Dispose();
        SDL_CloseAudioDevice(_output);
        _self.Free();
    }

    internal Voice Start(SoundClip clip, SoundGroup group, bool loops, float volume)
    {
        var voice = new Voice(clip, group, loops, volume);
        _started.Enqueue(voice);
        _wake.Set();
        return voice;
    }

    /// <summary>Without a sound card or sound server, Linux's audio libraries would fill the console with errors.</summary>
    private static bool MayHaveSound() => !OperatingSystem.IsLinux()
        || Directory.Exists("/dev/snd")
        || SDL_GetHint(SDL_HINT_AUDIO_DRIVER) is not null
        || Environment.GetEnvironmentVariable("PULSE_SERVER") is not null
        || File.Exists(Server);

    /// <summary>When a sound card or sound server last came or went.</summary>
    private static DateTime LastChange()
    {
        var (cards, servers) = (File.GetLastWriteTimeUtc("/dev/snd"), File.GetLastWriteTimeUtc(Path.GetDirectoryName(Server)!));
        return cards > servers ? cards : servers;
    }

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
            if (Environment.TickCount64 >= _nextCheck)
            {
                _nextCheck = Environment.TickCount64 + MillisecondsBetweenChecks;
                CheckOutput();
            }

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

    private void CheckOutput()
    {
        var isLost = _output != 0 && IsLost();
        if (isLost)
        {
            Log.Info("The sound output was lost.");
            CloseOutput();
        }

        if (isLost || LastChange() != _lastChange)
        {
            _lastChange = LastChange();
            _attemptsEnd = Environment.TickCount64 + MillisecondsOfAttempts;
        }

        if (_output == 0 && Environment.TickCount64 < _attemptsEnd)
        {
            OpenOutput();
        }
    }

    /// <summary>A lost output goes on asking for sound, but it is listed no more.</summary>
    private static bool IsLost()
    {
        var count = 0;
        SDL_free(SDL_GetAudioPlaybackDevices(&count));
        return count == 0;
    }

    private void OpenOutput()
    {
        if (!MayHaveSound() || !SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            return;
        }

        _output = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        if (_output == 0)
        {
            SDL_RunOnMainThread(&Quit, 0, true);
            return;
        }

        SDL_SetAudioPostmixCallback(_output, &Limit, GCHandle.ToIntPtr(_self));
    }

    private void CloseOutput()
    {
        _voices.ForEach(voice => voice.LoseOutput());
        SDL_CloseAudioDevice(_output);
        _output = 0;
        SDL_RunOnMainThread(&Quit, 0, true);
    }

    /// <summary>Only for the main thread, whose events read what this frees.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Quit(nint nothing) => SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);

    private bool Feed(Voice voice)
    {
        try
        {
            return voice.Feed(_output);
        }
        catch (Exception error)
        {
            Log.Warning($"A sound was interrupted: {error.Message}");
            voice.Close();
            return false;
        }
    }
}
