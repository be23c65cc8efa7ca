using System.Runtime.CompilerServices;
using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>Loads the game's own tables before any test runs. Battles only read them, so all tests share them.</summary>
internal static class GameTables
{
    [ModuleInitializer]
    internal static void Load() => MasterTables.Load(TableFiles.Read(ProjectFolder.Content).Tables);
}
