using System.Runtime.InteropServices;

namespace Quillmoor.Play.Tests;

/// <summary>A test that plays the game in its window. Skipped without a screen, which ./test provides.</summary>
public sealed class PlayFactAttribute : FactAttribute
{
    public PlayFactAttribute()
    {
        if (Environment.GetEnvironmentVariable("DISPLAY") is not { Length: > 0 })
        {
            Skip = "There is no screen to play on; ./test brings one.";
        }
        else if (!NativeLibrary.TryLoad("libXtst.so.6", out _))
        {
            Skip = "The library that moves the pointer is missing; ./test installs it.";
        }
    }

    /// <summary>Whether the players are on separate computers.</summary>
    public bool NeedsTwoNetworks
    {
        get;
        set
        {
            field = value;
            if (value && !TwoNetworks.IsPossible)
            {
                Skip ??= "Only the system's administrator can lay a cable between two networks.";
            }
        }
    }
}
