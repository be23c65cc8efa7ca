namespace Quillmoor.Server.Tests;

/// <summary>Players who existed before the tables changed.</summary>
public sealed class ChangedContentTests : IDisposable
{
    private readonly string _content = Directory.CreateTempSubdirectory("quillmoor-content-").FullName;

    [Fact]
    public async Task Another_card_replaces_one_that_was_removed()
    {
        Copy("tables");
        Copy("texts");
        var fixture = new ServerFixture { Content = _content };
        await fixture.InitializeAsync();
        using var before = await fixture.NewPlayer();
        await before.Call("UserDeck", ("mod", "Change"), ("bdeck", 0), ("id", "[108,102,103,104,105,106,107,101]"));

        foreach (var table in new[] { "M_UNIT_PARAM", "T_USER_DATA" })
        {
            var path = Path.Combine(_content, "tables", table + ".yaml");
            File.WriteAllText(path, File.ReadAllText(path).Replace("102,", "110,"));
        }

        await fixture.Restart();
        using var after = fixture.NewClient();
        (after.UserID, after.ConnectionID) = (before.UserID, before.ConnectionID);
        var state = await after.Login();
        Assert.Equal("[108,110,103,104,105,106,107,101]", state["m_T_DECK"]![0]!["m_UnitIDJson"]);
        Assert.DoesNotContain(102, state["m_T_UNIT"]!.Select(unit => (int)unit["m_UnitID"]!));
        await fixture.DisposeAsync();
    }

    public void Dispose() => Directory.Delete(_content, recursive: true);

    private void Copy(string folder)
    {
        Directory.CreateDirectory(Path.Combine(_content, folder));
        foreach (var file in Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "Fixtures", folder)))
        {
            File.Copy(file, Path.Combine(_content, folder, Path.GetFileName(file)));
        }
    }
}
