namespace Quillmoor.Records.Tests;

/// <summary>Tests that read or change process-wide state (tables, language, clock) run one after another.</summary>
[CollectionDefinition(Name, DisableParallelization = true)]
public sealed class SharedTables
{
    public const string Name = "Shared tables";
}
