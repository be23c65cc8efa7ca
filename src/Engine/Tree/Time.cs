namespace Quillmoor.Engine;

/// <summary>Shortcuts to the clock of this thread's world.</summary>
public static class Time
{
    public static float Delta => World.Current.Clock.Delta;

    public static float Now => World.Current.Clock.Now;

    public static double Real => World.Current.Clock.Real;

    public static int Frame => World.Current.Clock.Frame;
}
