/*
 * Checks the music by its recording: the game writes its sound to a temporary file, and IsQuiet
 * examines the newest second of it. The tests poll that through WaitUntil, so both sound and
 * silence get time to arrive.
 */
using System.Diagnostics;

namespace Quillmoor.Play.Tests;

public sealed class SoundTests : IDisposable
{
    /// <summary>
    /// 44100 * 2 * 2 = 176,400 bytes.
    /// </summary>
    private const int BytesOfASecond = 44100 * 2 * sizeof(short);

    private readonly string _recording = Path.GetTempFileName();
    private readonly Machine _machine;

    public SoundTests() => _machine = new Machine { Recording = _recording };

    public void Dispose()
    {
        _machine.Dispose();
        File.Delete(_recording);
    }

    [PlayFact]
    public void Music_plays_until_it_is_switched_off() => _machine.Play(game =>
    {
        game.WaitForScene("LoginTitle");
        game.WaitUntil(() => !IsQuiet(), "music on the title");
        game.GoHome("Rita");
        game.WaitUntil(() => !IsQuiet(), "music in the home");
        game.Tap("Options");
        game.Tap("option_btn_01");
        game.WaitUntil(IsQuiet, "silence");
    });

    [PlayFact]
    public void A_minimised_game_is_silent()
    {
        // On X11 it takes a window manager to minimise a window.
        using var windowManager = Process.Start("openbox", "--sm-disable");
        try
        {
            _machine.Play(game =>
            {
                game.WaitForScene("LoginTitle");
                game.WaitUntil(() => !IsQuiet(), "music on the title");
                game.Minimise(() => game.WaitUntil(IsQuiet, "silence"));
                game.WaitUntil(() => !IsQuiet(), "music again");
            });
        }
        finally
        {
            windowManager.Kill();
            windowManager.WaitForExit();
        }
    }

    /// <summary>Whether nothing was heard during the last second.</summary>
    private bool IsQuiet()
    {
        // The game still has the file open for writing, so the sharing mode must allow that.
        using var file = new FileStream(_recording, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        var heard = new byte[BytesOfASecond];
        // A recording shorter than a second is read from its start. The rest of the buffer stays
        // zero, so an empty file counts as quiet.
        file.Seek(-Math.Min(file.Length, heard.Length), SeekOrigin.End);
        file.ReadAtLeast(heard, heard.Length, throwOnEndOfStream: false);
        return !heard.AsSpan().ContainsAnyExcept((byte)0);
    }
}
