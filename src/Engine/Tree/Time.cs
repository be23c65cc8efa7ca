namespace Quillmoor.Engine;

/// <summary>Shortcuts to the clock of this thread's world.</summary>
public static class Time
{
    public static float Delta => World.Current.Clock.Delta;

    public static double Now => World.Current.Clock.Now;

    /// <summary>Seconds of game time since a moment.</summary>
    public static float Since(double moment) => (float)(Now - moment);

    public static double Real => World.Current.Clock.Real;

    public static int Frame => World.Current.Clock.Frame;
}
