using Quillmoor.Game;

namespace Quillmoor.ContentBuilder.Tests;

public sealed class BundlePackerTests : IDisposable
{
    private readonly DirectoryInfo _root = Directory.CreateTempSubdirectory("quillmoor-");

    public void Dispose() => _root.Delete(recursive: true);

    [Fact]
    public void Players_only_fetch_a_bundle_again_when_its_files_have_changed()
    {
        var first = Pack("moor", minute: 0);
        Assert.Equal(first, Pack("moor", minute: 1));
        Assert.Equal(first.Version + 1, Pack("hill", minute: 2).Version);
    }

    /// <summary>Another machine paints other bits. Lists from before they named the recipes get them, too.</summary>
    [Fact]
    public void The_catalogue_names_the_recipe_of_each_bundle()
    {
        var first = Pack("moor", minute: 0);
        Assert.False(first.IsSame(Pack("hill", minute: 1, recipe: "two hills")));
        Assert.True(first.IsSame(Pack("moon", minute: 2)));

        var record = new BuildFolder(_root.FullName).BundleRecord;
        File.WriteAllText(record, File.ReadAllText(record).Replace("Recipe", "Unknown"));
        Assert.Equal(first.Recipe, Pack("moon", minute: 2).Recipe);
    }

    private BundleCatalogue.Line Pack(string text, int minute, string recipe = "a moor")
    {
        var folder = new BuildFolder(_root.FullName);
        var file = Path.Combine(Directory.CreateDirectory(Path.Combine(folder.Made, "stage")).FullName, "ground.txt");
        File.WriteAllText(file, text);
        File.SetLastWriteTimeUtc(file, DateTime.UnixEpoch.AddMinutes(minute));
        new BundlePacker(folder, _ => { }).Pack([new ContentJob("ground", ["stage/ground.txt"], recipe, _ => { })]);
        var line = BundleCatalogue.Parse(File.ReadAllBytes(Path.Combine(folder.Bundles, BundleCatalogue.FileName))).Lines.Single();
        Assert.True(File.Exists(Path.Combine(folder.Bundles, $"stage.v{line.Version:D5}.bin")));
        return line;
    }
}
