using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Saves power by lowering the frame rate step by step while there is no input. For scenes with little animation.</summary>
public sealed class FrameRateControlComponent : Component
{
    public int m_DefaultFrameRate = 30;

    /// <summary>Sorted by time.</summary>
    public FrameControl[] m_FrameControl = [new(30, 15), new(60, 10), new(300, 5)];

    private float _timer;
    private int _index;
    private System.Numerics.Vector2 _pointer;

    public void ResetData()
    {
        _timer = 0;
        _index = 0;
        World.Clock.TargetFrameRate = m_DefaultFrameRate;
    }

    protected override void OnStart() => SystemPower.LetScreenSleep(true);

    protected override void OnStep()
    {
        if (IsTouched())
        {
            ResetData();
        }
        else if (_index < m_FrameControl.Length)
        {
            _timer += Time.Delta;
            if (_timer > m_FrameControl[_index].wait)
            {
                World.Clock.TargetFrameRate = m_FrameControl[_index++].frameRate;
            }
        }
    }

    protected override void OnDestroy()
    {
        ResetData();
        SystemPower.LetScreenSleep(false);
    }

    /// <summary>Moving the mouse or its wheel counts as input, too, and so does the back key: the window that it closes would jerk.</summary>
    private bool IsTouched()
    {
        var pointer = Devices.Pointer;
        var moved = pointer.Position != _pointer || pointer.Wheel != 0;
        _pointer = pointer.Position;
        return moved || AppManager.Input.IsOn || Devices.BackReleased;
    }

    /// <param name="wait">Seconds since the last input.</param>
    public readonly record struct FrameControl(float wait, int frameRate);
}
