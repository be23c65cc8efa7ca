namespace Quillmoor.Records.Tests;

/// <summary>The tables and texts that the game ships with.</summary>
[Collection(SharedTables.Name)]
public sealed class ContentTests : IDisposable
{
    private readonly Action<string> _logError = RecordContext.LogError;

    public void Dispose()
    {
        RecordContext.LogError = _logError;
        MasterTables.Load([]);
    }

    [Fact]
    public void All_game_content_can_be_loaded()
    {
        var content = TableFiles.Read(ProjectFolder.Content);
        List<string> faults = [.. content.Faults];
        RecordContext.LogError = faults.Add;
        MasterTables.Load(content.Tables);
        M_MESSAGE_MULTI_DICT.System.Load_Resource(content.Tables[TableFiles.SystemMessages]!.ToString());

        Assert.Empty(faults);
        Assert.Empty(M_MESSAGE_MULTI_DICT.System.GetDictionary().Keys.Intersect(M_MESSAGE_MULTI_DICT.UI.GetDictionary().Keys));
    }
}
