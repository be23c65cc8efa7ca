namespace Quillmoor.Engine.Tests;

public sealed class StorageTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("quillmoor").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Settings_survive_and_an_unreadable_file_is_kept_aside()
    {
        var path = Path.Combine(_folder, "settings", "store.json");
        var store = new KeyValueStore(path);
        store.Set("account", "勇者");
        store.Flush();
        Assert.Equal("勇者", new KeyValueStore(path).Get("account"));

        foreach (var file in Directory.GetFiles(Path.GetDirectoryName(path)!))
        {
            File.WriteAllText(file, "{\"account\": \"勇");
        }

        var fresh = new KeyValueStore(path);
        fresh.Set("other", "1");
        fresh.Flush();

        Assert.Null(fresh.Get("account"));
        var aside = Directory.GetFiles(Path.GetDirectoryName(path)!, "*.damaged-*");
        Assert.Equal(["{\"account\": \"勇", "{\"account\": \"勇"], aside.Select(File.ReadAllText));
    }

    [Fact]
    public void A_file_with_a_damaged_checksum_key_is_replaced_by_its_copy()
    {
        var path = Path.Combine(_folder, "store.json");
        var store = new KeyValueStore(path);
        store.Set("account", "12345");
        store.Flush();
        File.WriteAllText(path, File.ReadAllText(path).Replace("checksum", "chdcksum").Replace("12345", "12344"));

        Assert.Equal("12345", new KeyValueStore(path).Get("account"));
    }

    [Fact]
    public void Hundreds_of_pending_reads_dont_block_the_thread_pool()
    {
        using var isHeard = new ManualResetEventSlim();
        using var end = new ManualResetEventSlim();
        var reading = Enumerable.Range(0, 500).Select(_ => ReadingThreads.Read(() =>
        {
            end.Wait();
            return true;
        })).ToArray();
        _ = Task.Run(isHeard.Set);

        // A thread pool that grows slowly would get to it in the end.
        var wasHeard = isHeard.Wait(TimeSpan.FromSeconds(60));
        end.Set();
        Assert.True(wasHeard);
        Assert.All(reading, read => Assert.True(read.GetAwaiter().GetResult()));
    }

    [Fact]
    public void A_bundle_opens_only_whole_and_with_its_own_checksum()
    {
        var source = Path.Combine(_folder, "a.txt");
        File.WriteAllText(source, new string('x', 5000));
        var path = Path.Combine(_folder, "b.bin");
        Bundle.Write(path, [("texts/a.txt", source)]);
        var checksum = Bundle.ChecksumOf(path);

        using (var bundle = Bundle.Open(path, checksum))
        {
            Assert.Equal(5000, bundle!.Read("texts/a.txt")!.Length);
            Assert.Null(bundle.Read("texts/b.txt"));
        }

        Assert.Null(Bundle.Open(path, checksum + 1));
        Assert.Null(Bundle.Open(Path.Combine(_folder, "missing.bin"), checksum));
        using (var file = File.OpenWrite(path))
        {
            file.SetLength(file.Length - 30);
        }

        Assert.Null(Bundle.Open(path, checksum));
        Assert.Null(Bundle.Open(path));
    }

    [Fact]
    public void Equal_content_makes_equal_bundles()
    {
        var source = Path.Combine(_folder, "a.txt");
        File.WriteAllText(source, "a");
        var sums = Enumerable.Range(0, 2).Select(i =>
        {
            var path = Path.Combine(_folder, $"{i}.bin");
            Bundle.Write(path, [("a.txt", source)]);
            return Bundle.ChecksumOf(path);
        });

        Assert.Single(sums.Distinct());
    }

    [Fact]
    public void Folder_files_do_not_lead_out_of_their_folder()
    {
        File.WriteAllText(Path.Combine(_folder, "secret.txt"), "s");
        var files = new FolderFiles(Directory.CreateDirectory(Path.Combine(_folder, "inner")).FullName);

        Assert.False(files.Has("../secret.txt"));
        Assert.Null(files.Read("../secret.txt"));
    }
}
