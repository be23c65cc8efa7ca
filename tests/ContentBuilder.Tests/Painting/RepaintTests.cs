namespace Quillmoor.ContentBuilder.Tests;

public sealed class RepaintTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("quillmoor-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_changed_thing_repaints_only_pictures_that_contain_it()
    {
        var content = new ContentFolder(ProjectFolder.Content);
        foreach (var file in content.Files("pictures", "*.txt").Concat(content.Files("figures", "*.txt")))
        {
            var copy = Path.Combine(_folder, Path.GetRelativePath(content.Root, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }

        var before = Jobs();
        File.AppendAllText(Path.Combine(_folder, "pictures/things/machine.txt"), "ball size=1\n");
        var changed = Jobs().Except(before).Select(job => job.Name).ToArray();

        Assert.Contains("Picture product/gacha_800001_machine.png", changed);
        Assert.Contains("Picture product/gacha_800001_m_en.png", changed);
        Assert.DoesNotContain("Sheet resources/Interface/icons", changed);
        Assert.All(changed, name => Assert.Contains("gacha", name));
    }

    private (string Name, string Fingerprint)[] Jobs()
    {
        var code = Path.Combine(ProjectFolder.Root, "src", "ContentBuilder");
        return new IContentMaker[] { new InterfaceMaker(code), new SceneryMaker(code) }
            .SelectMany(maker => maker.Jobs(new ContentFolder(_folder)))
            .Select(job => (job.Name, job.Fingerprint))
            .ToArray();
    }
}
