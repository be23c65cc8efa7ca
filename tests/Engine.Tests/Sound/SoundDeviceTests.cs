using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Quillmoor.Engine.Tests;

/// <summary>Tests the actual output, which the device writes to a file. In real time even a busy machine decodes early enough.</summary>
public sealed class SoundDeviceTests : IDisposable
{
    /// <summary>Length of the tone, which contains no silence.</summary>
    private const int ToneLength = 11025;

    private readonly string _file = Path.GetTempFileName();
    private readonly SoundPlayer _player;

    public SoundDeviceTests()
    {
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "disk");
        SDL_SetHint(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, _file);
        Assert.True(SoundDevice.Open());
        _ = new World();
        _player = new Node("player").Add<SoundPlayer>();
        _player.Clip = new SoundClip("tone", File.ReadAllBytes(Path.Combine(ProjectFolder.Root, "tests/Engine.Tests/Sound/tone.ogg")));
    }

    public void Dispose()
    {
        Mixer.Current.Device!.Dispose();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        File.Delete(_file);
    }

    [Fact]
    public void A_sound_plays_once_and_completely()
    {
        _player.Play();
        Listen(heard => Loud(heard) > 0.95 * ToneLength);
        Listen(IsQuietAtTheEnd);
        Assert.InRange(Loud(Heard()), 0, ToneLength);
    }

    [Fact]
    public void Loops_play_until_stopped_with_all_their_copies()
    {
        _player.Loops = true;
        for (var i = 0; i < 3; i++)
        {
            _player.Play(overlapping: true);
        }

        Listen(heard => Loud(heard) > 5 * ToneLength);
        _player.Stop();
        Listen(IsQuietAtTheEnd);
    }

    [Fact]
    public void A_loop_that_is_switched_off_plays_to_its_end()
    {
        _player.Loops = true;
        _player.Play();
        Listen(heard => Loud(heard) > 2 * ToneLength);
        _player.Loops = false;
        Listen(IsQuietAtTheEnd);
    }

    [Fact]
    public void A_crowd_of_sounds_is_not_cut_off_and_ends_without_a_click()
    {
        _player.Loops = true;
        for (var i = 0; i < 20; i++)
        {
            _player.Play(overlapping: true);
        }

        Listen(heard => Loud(heard) > 3 * ToneLength);
        _player.Stop();
        Listen(heard => IsQuietAtTheEnd(heard) && EndsSoftly(Left(heard)));
        Assert.InRange(Left(Heard()).Max(), 20000, short.MaxValue - 1);
    }

    /// <summary>On a busy machine the sound may also pause before its end, which isn't soft.</summary>
    private static bool EndsSoftly(int[] left)
    {
        var steps = left.Zip(left.Skip(1), (one, next) => Math.Abs(next - one)).ToArray();
        var end = Array.FindLastIndex(left, sample => sample != 0);
        return steps[(end - 50)..].Max() < steps.Max() / 5;
    }

    private static int[] Left(int[] heard) => [.. heard.Select(sample => (int)(short)sample)];

    private static int Loud(int[] heard) => heard.Count(sample => sample != 0);

    private static bool IsQuietAtTheEnd(int[] heard) => heard.Length > 2 * ToneLength && Loud(heard[^(2 * ToneLength)..]) == 0;

    private void Listen(Predicate<int[]> isEnough) =>
        Assert.True(SpinWait.SpinUntil(() => isEnough(Heard()), TimeSpan.FromSeconds(60)), "The expected sound wasn't heard.");

    /// <summary>One number per sample, with both channels in it.</summary>
    private int[] Heard()
    {
        using var file = new FileStream(_file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        var bytes = new byte[file.Length / sizeof(int) * sizeof(int)];
        file.ReadExactly(bytes);
        return MemoryMarshal.Cast<byte, int>(bytes).ToArray();
    }
}
