using System.Runtime.CompilerServices;

namespace Quillmoor.Engine.Tests;

/// <summary>Gives the engine a typeface, as a game does.</summary>
internal static class TestStyle
{
    [ModuleInitializer]
    internal static void Apply()
    {
        var fonts = Path.Combine(ProjectFolder.Root, "build", "fonts");
        Style.Typeface = (Path.Combine(fonts, "MPLUSRounded1c_500Medium.ttf"), Path.Combine(fonts, "MPLUSRounded1c_800ExtraBold.ttf"));
    }
}
