using System.Security.Cryptography;
using System.Text;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The stored settings: one object, changed field by field and written back whole. Each environment and build has its own. Setters never
/// save; call <see cref="SaveData"/>.
/// </summary>
public static class AppPlayerPrefs
{
    private const int ShortestConnectionId = 16;
    private const string LanguageEntry = "language";

    private static KeyValueStore _store;
    private static PrefsCrypt _crypt;
    private static bool _toldOfDisk;

    public static PlayerPrefsData Data { get; private set; } = new();

    public static string cPlayerPrefsNode => AppCrypt.GetMd5Hash(AppConfig.cPlayerPrefsDir + "_Data");

    public static int UserID
    {
        get => Data.m_UserID;
        set => Data.m_UserID = value;
    }

    /// <summary>The language of the desktop, or English where the game doesn't speak it.</summary>
    public static eLanguage DesktopLanguage => SystemLanguage.Preferred == "ja" ? eLanguage.JP : eLanguage.EN;

    /// <summary>
    /// What the game speaks before the player's profile has told: the language of the last profile on this machine, or else the desktop's.
    /// </summary>
    public static eLanguage Language
    {
        get => Enum.TryParse<eLanguage>(_store.Get(LanguageEntry), out var language) ? language : DesktopLanguage;
        set => _store.Set(LanguageEntry, value.ToString());
    }

    /// <summary>Stored settings could not be read and were set aside. The title tells the player, once.</summary>
    public static bool IsUnreadable { get; set; }

    public static bool IsValid => UserID != 0;

    /// <summary>Too short an id clears the stored one.</summary>
    public static string ConnectionID
    {
        get => Decipher(Data.m_ConnectionIDEnc);
        set => Data.m_ConnectionIDEnc = value.Length >= ShortestConnectionId ? _crypt.EncryptPrefs(value) : "";
    }

    public static string AccsessTokenTwitter
    {
        get => Decipher(Data.m_AccessToken_Twitter);
        set => Data.m_AccessToken_Twitter = _crypt.EncryptPrefs(value);
    }

    public static string AccessTokenSecretTwitter
    {
        get => Decipher(Data.m_AccessTokenSecret_Twitter);
        set => Data.m_AccessTokenSecret_Twitter = _crypt.EncryptPrefs(value);
    }

    public static string GamesSignIn
    {
        get => Decipher(Data.m_GamesSignIn);
        set => Data.m_GamesSignIn = _crypt.EncryptPrefs(value);
    }

    public static bool StoreReviewFlag
    {
        get => Data.m_StoreReviewFlag;
        set => Data.m_StoreReviewFlag = value;
    }

    public static string InviteId
    {
        get => Data.m_InviteId;
        set => Data.m_InviteId = value;
    }

    public static int TournamentID
    {
        get => Data.m_TournamentID;
        set => Data.m_TournamentID = value;
    }

    public static bool IsRequestSocialLogin
    {
        get => Data.m_IsRequestSocialLogin;
        set => Data.m_IsRequestSocialLogin = value;
    }

    /// <summary>Says where settings are kept, and makes this installation's own secret on first use.</summary>
    public static void UseStore(KeyValueStore store)
    {
        _store = store;
        IsUnreadable = store.WasDamaged;
        _crypt = new PrefsCrypt(OwnSecret("installation_password"), OwnSecret("installation_salt"));
    }

    public static void LoadData()
    {
        Data = new PlayerPrefsData();
        if (_store.Get(cPlayerPrefsNode) is { } text)
        {
            try
            {
                JsonOverlay.Apply(Encoding.UTF8.GetString(Packing.Unzlib(Base64Url.Decode(text))), Data);
            }
            catch (Exception error) when (error is FormatException or InvalidDataException or Newtonsoft.Json.JsonException)
            {
                // The next save would overwrite the account for good, so the text is kept where it can be found.
                Log.Error("The settings can't be read; they start afresh and the old text is kept", error);
                Data = new PlayerPrefsData();
                IsUnreadable = true;
                _store.Remove(cPlayerPrefsNode);
                _store.Set($"{cPlayerPrefsNode}_unreadable_{DateTime.UtcNow:yyyyMMddHHmmss}", text);
                _store.Flush();
            }
        }

        Data.m_ToastQueue.RemoveAll(toast => toast is null);

        // The player's language arrives with the profile; until then there is the one above.
        Data.m_Language = 0;
    }

    /// <summary>A full or read-only disk must not stop the game: the player is told once, and the next save tries again.</summary>
    public static void SaveData()
    {
        _store.Set(cPlayerPrefsNode, Base64Url.Encode(Packing.Zlib(Encoding.UTF8.GetBytes(JsonOverlay.Write(Data)))));
        try
        {
            _store.Flush();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error("The settings can't be saved", error);
            if (!_toldOfDisk && AppManager.IsInstance)
            {
                _toldOfDisk = true;
                AppManager.Instance.PopupMessage(
                    Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("mesErr_SettingsNotSaved"), null);
            }
        }
    }

    public static int GetToastNum() => Data.m_ToastQueue.Count;

    /// <summary>False when there is none, or one of the same text is waiting already. The caller saves.</summary>
    public static bool AddToastData(Menu_ToastData toast)
    {
        if (toast is null || Data.m_ToastQueue.Exists(t => t.m_Message == toast.m_Message))
        {
            return false;
        }

        Data.m_ToastQueue.Add(toast);
        return true;
    }

    /// <summary>Hands over what may still be shown, and forgets it.</summary>
    public static List<Menu_ToastData> GetToastList()
    {
        var toasts = Data.m_ToastQueue;
        if (toasts.Count == 0)
        {
            return toasts;
        }

        toasts.RemoveAll(t => !IsCurrent(t));
        Data.m_ToastQueue = [];
        SaveData();
        return toasts;
    }

    public static int CheckToastData()
    {
        if (Data.m_ToastQueue.RemoveAll(t => !IsCurrent(t)) > 0)
        {
            SaveData();
        }

        return Data.m_ToastQueue.Count;
    }

    /// <summary>Whoever leaves the game before the end of a draw finds the capsules at home. The caller saves.</summary>
    public static void KeepUnseenCapsules(List<M_REWARD_APPLY> rewards) =>
        Data.m_UnseenDraw = rewards.Count == 0 ? "" : JsonOverlay.Write(rewards);

    /// <summary>Hands them over, and forgets them.</summary>
    public static List<M_REWARD_APPLY> TakeUnseenCapsules() => TakeUnseen<List<M_REWARD_APPLY>>(ref Data.m_UnseenDraw);

    /// <summary>The server tells only once what has become of a rank. Whoever leaves the game before the end finds it at home.</summary>
    public static void KeepUnseenRank(UnseenRank rank)
    {
        Data.m_UnseenRank = JsonOverlay.Write(rank);
        SaveData();
    }

    /// <summary>Hands it over, and forgets it; without a change when there is nothing to tell.</summary>
    public static UnseenRank TakeUnseenRank() => TakeUnseen<UnseenRank>(ref Data.m_UnseenRank);

    /// <summary>Nothing of it is told at the next home. The caller saves.</summary>
    public static void ForgetUnseen() => Data.m_UnseenDraw = Data.m_UnseenRank = "";

    private static T TakeUnseen<T>(ref string kept)
        where T : new()
    {
        var text = kept;
        kept = "";
        SaveData();
        try
        {
            return JsonOverlay.Read<T>(text);
        }
        catch (Newtonsoft.Json.JsonException error)
        {
            Log.Warning($"What the player hasn't seen can't be read any more: {error.Message}");
            return new T();
        }
    }

    private static bool IsCurrent(Menu_ToastData toast) =>
        DateText.TryParse(toast.m_Datetime, out _) && AppDateTime.CheckInTime_FromString("", toast.m_Datetime);

    private static string OwnSecret(string key)
    {
        if (_store.Get(key) is not { } secret)
        {
            secret = Convert.ToHexString(RandomNumberGenerator.GetBytes(32));
            _store.Set(key, secret);
            _store.Flush();
        }

        return secret;
    }

    private static string Decipher(string text)
    {
        try
        {
            return text.Length == 0 ? "" : _crypt.DecryptPrefs(text);
        }
        catch (CryptographicException)
        {
            return "";
        }
    }
}
