using System.Runtime.CompilerServices;

namespace Quillmoor.Game.Tests;

/// <summary>Some tests show things without a whole game around them.</summary>
internal static class TestStyle
{
    [ModuleInitializer]
    internal static void Apply() => GameStyle.Apply(Path.Combine(ProjectFolder.Root, "build", "fonts"));
}
