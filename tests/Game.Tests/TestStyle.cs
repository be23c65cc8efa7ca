using System.Runtime.CompilerServices;

namespace Quillmoor.Game.Tests;

/// <summary>For tests that show nodes without running the whole game.</summary>
internal static class TestStyle
{
    [ModuleInitializer]
    internal static void Apply() => GameStyle.Apply(Path.Combine(ProjectFolder.Root, "build", "fonts"));
}
