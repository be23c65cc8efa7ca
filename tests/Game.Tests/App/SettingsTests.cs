using System.Text;
using Newtonsoft.Json.Linq;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class SettingsTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("quillmoor-").FullName;

    public SettingsTests() => Restart();

    private string StoreFile => Path.Combine(_folder, "settings.json");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void All_but_the_language_is_restored()
    {
        AppPlayerPrefs.UserID = 12345;
        AppPlayerPrefs.ConnectionID = "0123456789abcdef";
        AppPlayerPrefs.Data.m_Language = 1;
        AppPlayerPrefs.Data.m_IsAscending = false;
        AppPlayerPrefs.Data.m_ToastQueue.Add(new Menu_ToastData { m_Message = "こんにちは" });
        AppPlayerPrefs.SaveData();
        Restart();

        Assert.Equal((12345, "0123456789abcdef"), (AppPlayerPrefs.UserID, AppPlayerPrefs.ConnectionID));
        Assert.Equal((0, false), (AppPlayerPrefs.Data.m_Language, AppPlayerPrefs.Data.m_IsAscending));
        Assert.Equal("こんにちは", Assert.Single(AppPlayerPrefs.Data.m_ToastQueue).m_Message);
        Assert.DoesNotContain("0123456789abcdef", File.ReadAllText(StoreFile));

        AppPlayerPrefs.ConnectionID = "0123456789abcde";
        Assert.Equal("", AppPlayerPrefs.ConnectionID);
    }

    [Fact]
    public void The_last_players_language_is_known_before_login()
    {
        foreach (var language in new[] { eLanguage.JP, eLanguage.EN })
        {
            new StoredAccount().SaveLanguage(language);
            Restart();
            Assert.Equal(language, AppPlayerPrefs.Language);
        }
    }

    [Fact]
    public void Settings_missing_in_an_older_build_get_their_defaults()
    {
        Store(Pack("""{"m_UserID":7,"m_Gone":1}"""));
        Restart();

        Assert.Equal((7, true), (AppPlayerPrefs.UserID, AppPlayerPrefs.IsRequestSocialLogin));
        Assert.False(AppPlayerPrefs.IsUnreadable);
    }

    [Fact]
    public void Unreadable_stored_capsules_dont_lose_the_account()
    {
        AppPlayerPrefs.UserID = 7;
        UnseenRewards.KeepCapsules([new M_REWARD_APPLY { m_ApplyID = 12345 }]);
        Assert.Equal(12345, Assert.Single(UnseenRewards.TakeCapsules()).m_ApplyID);
        UnseenRewards.KeepCapsules([new M_REWARD_APPLY { m_ApplyID = 12345 }]);
        AppPlayerPrefs.Data.m_UnseenDraw = AppPlayerPrefs.Data.m_UnseenDraw.Replace("12345", "[1]", StringComparison.Ordinal);
        AppPlayerPrefs.SaveData();
        Restart();
        Assert.Equal((7, false), (AppPlayerPrefs.UserID, AppPlayerPrefs.IsUnreadable));
        Assert.Empty(UnseenRewards.TakeCapsules());
    }

    [Theory]
    [InlineData("no base64 at all!")]
    [InlineData("AAAA")]
    [InlineData(null)]
    public void An_unreadable_entry_is_kept_and_the_game_goes_on(string damaged)
    {
        damaged ??= Pack("""{"m_UserID":7,"m_InviteId":"half of this is gone"}""")[..30];
        Store(damaged);
        Restart();
        Assert.True(AppPlayerPrefs.IsUnreadable);
        Assert.Equal(0, AppPlayerPrefs.UserID);

        AppPlayerPrefs.UserID = 8;
        AppPlayerPrefs.SaveData();
        Restart();
        Assert.Equal((8, false), (AppPlayerPrefs.UserID, AppPlayerPrefs.IsUnreadable));
        var stored = JObject.Parse(File.ReadAllText(StoreFile)).Properties();
        Assert.Equal(damaged, (string)Assert.Single(stored, p => p.Name.Contains("unreadable")).Value);
    }

    [Fact]
    public void An_unreadable_file_is_kept_and_the_game_goes_on()
    {
        foreach (var file in Directory.GetFiles(_folder))
        {
            File.WriteAllText(file, "{ \"half");
        }

        Restart();
        AppPlayerPrefs.SaveData();

        Assert.True(AppPlayerPrefs.IsUnreadable);
        Assert.Contains(Directory.GetFiles(_folder), f => File.ReadAllText(f) == "{ \"half");
    }

    [Fact]
    public void A_wrong_byte_anywhere_in_the_file_loses_no_player()
    {
        AppPlayerPrefs.UserID = 12345;
        AppPlayerPrefs.ConnectionID = "0123456789abcdef";
        AppPlayerPrefs.SaveData();
        var whole = File.ReadAllBytes(StoreFile);
        for (var place = 0; place < whole.Length; place += 5)
        {
            var damaged = whole.ToArray();
            damaged[place] ^= 1;
            File.WriteAllBytes(StoreFile, damaged);
            Restart();
            Assert.Equal((12345, "0123456789abcdef", false), (AppPlayerPrefs.UserID, AppPlayerPrefs.ConnectionID, AppPlayerPrefs.IsUnreadable));
            AppPlayerPrefs.SaveData();
        }
    }

    [Fact]
    public void Notices_are_queued_once_until_they_expire()
    {
        foreach (var (message, time) in new[] { ("hello", "13:00"), ("hello", "12:10"), ("again", "12:10"), ("again", "13:00"), ("late", "12:10") })
        {
            AppPlayerPrefs.AddToastData(new Menu_ToastData { m_Message = message, m_Datetime = $"2026-05-01 {time}:00" });
        }

        AppPlayerPrefs.AddToastData(new Menu_ToastData { m_Message = "never" });
        Assert.False(AppPlayerPrefs.AddToastData(null));
        Assert.Equal(4, AppPlayerPrefs.GetToastNum());

        // Older versions stored missing notices as null.
        AppPlayerPrefs.Data.m_ToastQueue.Add(null);
        AppPlayerPrefs.SaveData();
        Restart();
        RecordContext.Now = () => new DateTime(2026, 5, 1, 12, 30, 0);
        Assert.Equal(["hello", "again"], AppPlayerPrefs.GetToastList().Select(toast => toast.m_Message));
        Assert.Equal(0, AppPlayerPrefs.GetToastNum());
    }

    private static string Pack(string json) => Base64Url.Encode(Packing.Zlib(Encoding.UTF8.GetBytes(json)));

    private void Restart()
    {
        AppPlayerPrefs.UseStore(new KeyValueStore(StoreFile));
        AppPlayerPrefs.LoadData();
    }

    private void Store(string text)
    {
        var store = new KeyValueStore(StoreFile);
        store.Set(AppPlayerPrefs.cPlayerPrefsNode, text);
        store.Flush();
    }
}
