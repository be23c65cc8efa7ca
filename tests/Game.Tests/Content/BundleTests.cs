using System.Text;
using Microsoft.AspNetCore.Http;
using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

/// <summary>The catalogue's check and the downloads, with a content server that has two small bundles, "first" and "second".</summary>
public sealed class BundleTests : IDisposable
{
    private const string Catalogue = "ablist.ini";

    private readonly LocalWeb _web = new();
    private readonly GameWorld _game = new();
    private readonly Dictionary<string, byte[]> _files = [];

    public BundleTests()
    {
        _web.Deploy(_game.Home);
        _game.StartOpen();
        var lines = "revision,12\n";
        foreach (var name in new[] { "first", "second" })
        {
            var text = Path.Combine(_game.Home, "text.txt");
            var bundle = Path.Combine(_game.Home, "made.bin");
            File.WriteAllText(text, $"I am the {name}.");
            Bundle.Write(bundle, [("words.txt", text)]);
            _files[$"{name}.v00003.bin"] = File.ReadAllBytes(bundle);
            lines += $"{name},3,{Bundle.ChecksumOf(bundle)},{new FileInfo(bundle).Length}\n";
        }

        _files[Catalogue] = Encoding.ASCII.GetBytes(lines);
        _web.Answer = Serve;
    }

    public void Dispose()
    {
        _game.Dispose();
        _web.Dispose();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Missing_bundles_are_downloaded_and_kept_for_the_next_start(bool multi)
    {
        Assert.Null(Check());
        Assert.Equal(2, AssetBundleSystem.GetNotExistFileNum());
        Assert.Null(Download(multi));
        AssertComplete();

        _web.Asked.Clear();
        Assert.Null(Check());
        AssertComplete();
        Assert.Single(_web.Asked);
    }

    [Fact]
    public void Bundles_are_checked_and_downloaded_in_one()
    {
        foreach (var (answer, expected) in new (Func<HttpContext, Task>, string[])[]
        {
            (context => LocalWeb.Error(context, 404), ["failed", "success"]), (Serve, ["success"])
        })
        {
            _web.Answer = answer;
            var told = new List<string>();
            AssetBundleSystem.CheckAndDownloadAllAssetBundleVersion(
                new DownloadReports(_ => told.Add("success"), _ => told.Add("failed"), _ => { }, _ => { }));
            _game.Until(() => told.Contains("success"));
            Assert.Equal(expected, told);
        }

        AssertComplete();
    }

    [Theory]
    [InlineData("an error page", false)]
    [InlineData("an error page", true)]
    [InlineData("another bundle's bytes", false)]
    [InlineData("another bundle's bytes", true)]
    [InlineData("a damaged file", false)]
    [InlineData("a damaged file", true)]
    [InlineData("half a file", false)]
    [InlineData("half a file", true)]
    public void A_bad_download_is_reported_stores_nothing_and_can_be_repeated(string what, bool multi)
    {
        const string Bad = "second.v00003.bin";
        var damaged = _files[Bad].ToArray();
        damaged[40] ^= 1;
        _web.Answer = context => !context.Request.Path.Value.EndsWith(Bad, StringComparison.Ordinal) ? Serve(context) : what switch
        {
            "an error page" => LocalWeb.Error(context, 503),
            "half a file" => LocalWeb.Break(context, damaged[..50]),
            "a damaged file" => context.Response.Body.WriteAsync(damaged).AsTask(),
            _ => context.Response.Body.WriteAsync(_files["first.v00003.bin"]).AsTask(),
        };
        Assert.Null(Check());
        Assert.NotEqual("", Download(multi) ?? "");
        Assert.False(AssetBundleSystem.IsExistsAssetBundle("second"));

        _web.Answer = Serve;
        _web.Asked.Clear();
        Assert.Null(Check());
        Assert.Equal(1, AssetBundleSystem.GetNotExistFileNum());
        Assert.Null(Download(multi));
        AssertComplete();
        Assert.DoesNotContain(_web.Asked, a => a.Contains("first"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_server_failing_midway_keeps_the_finished_bundles(bool multi)
    {
        Assert.Null(Check());
        _web.Stop();
        Assert.NotEqual("", Download(multi) ?? "");
        Assert.NotEqual("", Check() ?? "");

        using var back = new LocalWeb { Answer = Serve };
        back.Deploy(_game.Home);
        AppManager.AssetBundleSystem.ResetServerSetting();
        Assert.Null(Check());
        Assert.Null(Download(multi));
        AssertComplete();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_unwritable_store_is_reported(bool multi)
    {
        Assert.Null(Check());
        Assert.Null(Download(multi));
        AssetBundleSystem.Reset(cache_only: false);
        foreach (var file in Directory.GetFiles(Folders.Store))
        {
            File.Delete(file);
            Directory.CreateDirectory(file);
        }

        Assert.Null(Check());
        Assert.NotEqual("", Download(multi) ?? "");
        Assert.False(AssetBundleSystem.IsComplete());
        Assert.NotEmpty(_game.TakeErrors());
    }

    [Fact]
    public void A_restart_ends_a_running_download()
    {
        Assert.Null(Check());
        var stuck = new TaskCompletionSource();
        _web.Answer = _ => stuck.Task;
        AppManager.AssetBundleSystem.ResetServerSetting();
        var told = false;
        AssetBundleSystem.DownloadAllAssetBundleVersion(
            true, new DownloadReports(_ => told = true, _ => told = true, _ => { }, _ => { }));
        _game.Frames(5);

        AssetBundleSystem.Reset(cache_only: false);
        _web.Answer = Serve;
        Assert.Null(Check());
        stuck.SetResult();
        _game.Frames(30);

        Assert.False(told);
        Assert.False(AssetBundleSystem.IsComplete());
    }

    [Theory]
    [InlineData(200, "<html>Log in to the hotel's network</html>")]
    [InlineData(200, "")]
    [InlineData(200, "revision,13\n../first,4,1,10\n")]
    [InlineData(200, "first,4,1,10\nfirst,5,1,10\n")]
    [InlineData(404, "revision,13\nfirst,4,1,10\n")]
    public void An_invalid_catalogue_is_refused_and_the_store_is_kept(int status, string text)
    {
        Check();
        Download(multi: false);
        _web.Answer = context =>
        {
            context.Response.StatusCode = status;
            return context.Response.WriteAsync(text);
        };
        Assert.NotEqual("", Check() ?? "");
        Assert.False(AssetBundleSystem.IsExistsAssetBundle("first"));
        Assert.Equal(2, Directory.GetFiles(Folders.Store).Length);

        _web.Answer = Serve;
        Assert.Null(Check());
        AssertComplete();
    }

    [Fact]
    public void A_server_may_have_no_bundles()
    {
        _files[Catalogue] = "revision,0\n"u8.ToArray();
        Assert.Null(Check());
        Assert.True(AssetBundleSystem.IsComplete());
    }

    [Theory]
    [InlineData("damaged")]
    [InlineData("cut")]
    [InlineData("renamed")]
    public void A_damaged_stored_bundle_is_downloaded_again(string what)
    {
        Check();
        Download(multi: false);
        AssetBundleSystem.Reset(cache_only: false);
        var stored = Directory.GetFiles(Folders.Store).Order().ToArray();
        var bytes = File.ReadAllBytes(stored[1]);
        bytes[40] ^= 1;
        File.WriteAllBytes(stored[1], what switch
        {
            "damaged" => bytes,
            "cut" => bytes[..^20],
            _ => File.ReadAllBytes(stored[0]),
        });

        Assert.Null(Check());
        Assert.Equal((1, (long)bytes.Length), (AssetBundleSystem.GetNotExistFileNum(), AssetBundleSystem.GetNotExistsAssetBundleSize()));
        Assert.Null(Download(multi: false));
        AssertComplete();
    }

    [Fact]
    public void Background_downloads_count_from_the_next_start_and_errors_never()
    {
        _web.Answer = context => context.Request.Path.Value.Contains("first") ? LocalWeb.Error(context, 503) : Serve(context);
        Assert.Null(Check());
        Assert.Null(Outcome(AssetBundleSystem.AssetStreamBundleVersion));
        _game.Until(() => Directory.Exists(Folders.Store) && Directory.GetFiles(Folders.Store, "second*").Length == 1);
        Assert.Empty(Directory.GetFiles(Folders.Store, "first*"));

        Assert.Null(Check());
        Assert.Equal(1, AssetBundleSystem.GetNotExistFileNum());
        Assert.True(AssetBundleSystem.IsExistsAssetBundle("second"));
    }

    [Theory]
    [InlineData("the same", true)]
    [InlineData("packed more often", true)]
    [InlineData("painted elsewhere", true)]
    [InlineData("older", false)]
    [InlineData("damaged", false)]
    public void Bundles_shipped_with_the_game_are_downloaded_only_if_they_differ(string what, bool isSame)
    {
        var folder = AssetBundleSystemUtility.BootFolder = Directory.CreateDirectory(Path.Combine(_game.Home, "boot")).FullName;
        try
        {
            var second = _files["second.v00003.bin"].ToArray();
            second[40] ^= what == "damaged" ? (byte)1 : (byte)0;
            var (version, lines) = ("v00003", Encoding.ASCII.GetString(_files[Catalogue]));
            if (what == "packed more often")
            {
                (version, lines) = ("v00009", lines.Replace("second,3", "second,9"));
            }
            else if (what == "painted elsewhere")
            {
                var served = lines.Split('\n');
                _files[Catalogue] = Encoding.ASCII.GetBytes($"{served[0]}\n{served[1]}\nsecond,3,1,10,,ABC\n");
                lines = $"{served[0]}\n{served[1]}\n{served[2]},,ABC\n";
            }
            else if (what == "older")
            {
                second = _files["first.v00003.bin"];
                lines = string.Join('\n', lines.Split('\n')[..2]) + lines.Split('\n')[1].Replace("first", "\nsecond") + "\n";
            }

            File.WriteAllBytes(Path.Combine(folder, "first.v00003.bin"), _files["first.v00003.bin"]);
            File.WriteAllBytes(Path.Combine(folder, $"second.{version}.bin"), second);
            File.WriteAllText(Path.Combine(folder, Catalogue), lines);
            Directory.CreateDirectory(Folders.Store);
            File.WriteAllText(Path.Combine(Folders.Store, "first.v00002.bin.1"), "downloaded before the last update");

            Assert.Null(Check());
            Assert.Empty(Directory.GetFiles(Folders.Store));
            Assert.Equal(isSame ? 0 : 1, AssetBundleSystem.GetNotExistFileNum());
            Assert.DoesNotContain(_web.Asked, a => a.Contains("first"));
            if (what == "older")
            {
                // New players start with these, and get the latest after the tutorial.
                Assert.True(AssetBundleSystem.IsAssetStreamBundleCheck());
                Assert.Null(Outcome(AssetBundleSystem.AssetStreamBundleVersion));
                Assert.True(AssetBundleSystem.IsExistsAssetBundle("second"));
                _game.Until(() => Directory.Exists(Folders.Store) && Directory.GetFiles(Folders.Store, "second*").Length == 1);
                AssetBundleSystem.Reset(cache_only: true);
            }
            else
            {
                Assert.Null(Download(multi: true));
            }

            AssertComplete();
        }
        finally
        {
            AssetBundleSystemUtility.BootFolder = null;
        }
    }

    [Fact]
    public void An_unknown_certificate_is_not_trusted()
    {
        Web.OwnCertificate = null;
        Assert.NotEqual("", Check() ?? "");
        Assert.Empty(_web.Asked);
    }

    private static void AssertComplete()
    {
        Assert.True(AssetBundleSystem.IsComplete());
        foreach (var name in new[] { "first", "second" })
        {
            Assert.Equal($"I am the {name}.", AssetBundleSystem.LoadBlock_Single<string>(eCacheType.None, name, "words"));
        }
    }

    private Task Serve(HttpContext context) => _files.TryGetValue(Path.GetFileName(context.Request.Path), out var file)
        ? context.Response.Body.WriteAsync(file).AsTask()
        : LocalWeb.Error(context, 404);

    /// <summary>The message for the player; null on success.</summary>
    private string Check() => Outcome((success, failed) => AssetBundleSystem.CheckAllAssetBundleVersion(success, failed, _ => { }));

    private string Download(bool multi) => Outcome((success, failed) =>
        AssetBundleSystem.DownloadAllAssetBundleVersion(multi, new DownloadReports(success, failed, _ => { }, _ => { })));

    private string Outcome(Action<Action<string>, Action<string>> begin)
    {
        var ended = false;
        string error = null;
        begin(_ => ended = true, message => (ended, error) = (true, message));
        _game.Until(() => ended);
        return error;
    }
}
