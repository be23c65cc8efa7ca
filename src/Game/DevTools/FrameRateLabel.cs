using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows developers the number of frames in the last second, and the progress of the background download.</summary>
public sealed class FrameRateLabel : Component
{
    private int _frames;
    private double _since;

    protected override void OnStep()
    {
        _frames++;
        var passed = World.Clock.Now - _since;
        if (passed >= 1)
        {
            Node.Get<Label>().Text = string.Create(
                CultureInfo.InvariantCulture, $"{_frames / passed:F1} FPS {AssetBundleSystem.GetBackGroundLoad()}");
            (_frames, _since) = (0, World.Clock.Now);
        }
    }
}
