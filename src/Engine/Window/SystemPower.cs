using SDL;
using static SDL.SDL3;

namespace Quillmoor.Engine;

/// <summary>How the computer does with its power, and what the game asks of it.</summary>
public static unsafe class SystemPower
{
    private const float Percent = 100;

    /// <summary>What is left in a battery that is being drained, from 0 to 1; none when there is no battery, or it can't be told.</summary>
    public static float? DrainedBattery()
    {
        int percent;
        return SDL_GetPowerInfo(null, &percent) == SDL_PowerState.SDL_POWERSTATE_ON_BATTERY && percent >= 0 ? percent / Percent : null;
    }

    /// <summary>Lets the desktop darken its screen when nobody has touched anything for a while, or keeps it awake.</summary>
    public static void LetScreenSleep(bool mayIt)
    {
        if (mayIt)
        {
            SDL_EnableScreenSaver();
        }
        else
        {
            SDL_DisableScreenSaver();
        }
    }
}
