using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Quillmoor.Engine;

/// <summary>The language that the player's desktop speaks.</summary>
public static class SystemLanguage
{
    /// <summary>Two or three small letters such as "ja"; empty when the system doesn't tell.</summary>
    public static unsafe string Preferred
    {
        get
        {
            using var locales = SDL_GetPreferredLocales();
            return locales is { Count: > 0 } ? Marshal.PtrToStringUTF8((nint)locales[0].language) ?? "" : "";
        }
    }
}
