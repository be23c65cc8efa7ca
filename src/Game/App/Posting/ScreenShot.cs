using System.Collections;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Takes screenshots for posts, one at a time.</summary>
public sealed class ScreenShot : Component
{
    private const int Tries = 10;
    private const int SmallestSide = 32;

    private Routine? _capture;

    public bool IsBusy => _capture is { IsRunning: true };

    /// <summary>Whether the last picture was saved.</summary>
    public bool IsSuccess { get; private set; }

    public string ImagePath { get; private set; } = "";

    /// <summary>Starts a capture, replacing a running one.</summary>
    public void Capture(string fileName)
    {
        _capture?.Stop();
        IsSuccess = false;
        ImagePath = Path.Combine(Folders.Store, fileName);
        _capture = Run(CaptureTo(ImagePath));
    }

    private IEnumerator CaptureTo(string path)
    {
        var (width, height) = (0, 0);
        for (var i = 0; i < Tries; i++)
        {
            // Drawing isn't allowed while components are stepped.
            yield return Wait.EndOfFrame;
            (width, height) = ((int)World.Screen.Window.X, (int)World.Screen.Window.Y);
            if (width >= SmallestSide && height >= SmallestSide && Save(path, width, height))
            {
                IsSuccess = true;
                yield break;
            }
        }

        AppManager.Instance.ErrorMessage(
            Menu_MessagePopup.eMode.OK_TAP,
            M_MESSAGE_MULTI_DICT.GetText("mesFriend_Tweet_NoPicture", $"size low w:{width} h:{height}"),
            eRecoveryMode.NONE);
    }

    /// <summary>Can fail, for example when the disk is full or the file is in use.</summary>
    private bool Save(string path, int width, int height)
    {
        try
        {
            Directory.CreateDirectory(Folders.Store);
            Snapshot.Save(World, path, width, height);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The picture of the screen can't be saved: {error.Message}");
            return false;
        }
    }
}
