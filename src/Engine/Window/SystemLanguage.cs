using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Quillmoor.Engine;

public static class SystemLanguage
{
    /// <summary>Two or three lower-case letters such as "ja"; empty when unknown.</summary>
    public static unsafe string Preferred
    {
        get
        {
            using var locales = SDL_GetPreferredLocales();
            return locales is { Count: > 0 } ? Marshal.PtrToStringUTF8((nint)locales[0].language) ?? "" : "";
        }
    }
}
