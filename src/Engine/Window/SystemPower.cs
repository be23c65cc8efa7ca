using SDL;
using static SDL.SDL3;

namespace Quillmoor.Engine;

/// <summary>The computer's battery level, and whether its screen may sleep.</summary>
public static unsafe class SystemPower
{
    private const float Percent = 100;

    /// <summary>The charge of a discharging battery, from 0 to 1; null when there is no battery or it is unknown.</summary>
    public static float? DrainedBattery()
    {
        int percent;
        return SDL_GetPowerInfo(null, &percent) == SDL_PowerState.SDL_POWERSTATE_ON_BATTERY && percent >= 0 ? percent / Percent : null;
    }

    /// <summary>Allows or prevents the desktop's screen saver.</summary>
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
