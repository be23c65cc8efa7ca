using System.Runtime.CompilerServices;

namespace Quillmoor.Engine.Tests;

/// <summary>Gives the engine a font, as a game does.</summary>
internal static class TestStyle
{
    [ModuleInitializer]
    internal static void Apply()
    {
        var fonts = Path.Combine(ProjectFolder.Root, "build", "fonts");
        Style.Typeface = (Path.Combine(fonts, "Medium.otf"), Path.Combine(fonts, "ExtraBold.otf"), Path.Combine(fonts, "Rare.ttf"));
    }
}
