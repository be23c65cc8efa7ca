using System.Runtime.CompilerServices;
using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>Loads the tables that the game ships with before any test runs. Battles only read them, so all tests share them.</summary>
internal static class GameTables
{
    [ModuleInitializer]
    internal static void Load()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Quillmoor.slnx")))
        {
            folder = folder.Parent;
        }

        MasterTables.Load(TableFiles.Read(Path.Combine(folder.FullName, "content")).Tables);
    }
}
