using System.Security.Cryptography;
using System.Text;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The stored settings: one object, whose fields are changed individually and saved together. Each environment and build has its own.
/// Setters never save; call <see cref="SaveData"/>.
/// </summary>
public static partial class AppPlayerPrefs
{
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

    /// <summary>The desktop's language, or English if the game doesn't support it.</summary>
    public static eLanguage DesktopLanguage => SystemLanguage.Preferred == "ja" ? eLanguage.JP : eLanguage.EN;

    /// <summary>
    /// The language until the player's profile is loaded: that of the last profile on this machine, or else the desktop's.
    /// </summary>
    public static eLanguage Language
    {
        get => Enum.TryParse<eLanguage>(_store.Get(LanguageEntry), out var language) ? language : DesktopLanguage;
        set => _store.Set(LanguageEntry, value.ToString());
    }

    /// <summary>Whether stored settings could not be read and were set aside. The title tells the player once.</summary>
    public static bool IsUnreadable { get; set; }

    public static bool IsValid => UserID != 0;

    /// <summary>Setting an ID that is too short clears the stored one.</summary>
    public static string ConnectionID
    {
        get => Decipher(Data.m_ConnectionIDEnc);
        set => Data.m_ConnectionIDEnc = value.Length >= T_USER_DATA.ShortestConnectionID ? _crypt.EncryptPrefs(value) : "";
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

    /// <summary>Sets the store for the settings, and creates this installation's secret on first use.</summary>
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
                // The next save would overwrite the account for good, so the old text is kept under another key.
                Log.Error("The settings can't be read; defaults are used and the old text is kept", error);
                Data = new PlayerPrefsData();
                IsUnreadable = true;
                _store.Remove(cPlayerPrefsNode);
                _store.Set($"{cPlayerPrefsNode}_unreadable_{DateTime.UtcNow:yyyyMMddHHmmss}", text);
                _store.Flush();
            }
        }

        Data.m_ToastQueue.RemoveAll(toast => toast is null);

        // The player's language comes with the profile; until then Language applies.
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
                    Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("mesErr_SettingsNotSaved"));
            }
        }
    }

    /// <summary>
    /// Reads a record that the settings keep as a text of its own, since another build may not be able to read it. It is new then, as it is
    /// for an empty text.
    /// </summary>
    public static T ReadRecord<T>(string text)
        where T : new()
    {
        try
        {
            return JsonOverlay.Read<T>(text);
        }
        catch (Newtonsoft.Json.JsonException error)
        {
            Log.Warning($"A {typeof(T).Name} in the settings can't be read: {error.Message}");
            return new T();
        }
    }

    public static int GetToastNum() => Data.m_ToastQueue.Count;

    /// <summary>
    /// False when it is null or one with the same text, current for at least as long, is already waiting. The caller has to save.
    /// </summary>
    public static bool AddToastData(Menu_ToastData toast)
    {
        if (toast is null || Data.m_ToastQueue.Exists(t => t.m_Message == toast.m_Message && EndOf(t) >= EndOf(toast)))
        {
            return false;
        }

        // The earlier one may end before the player reads it.
        Data.m_ToastQueue.RemoveAll(t => t.m_Message == toast.m_Message);
        Data.m_ToastQueue.Add(toast);
        return true;

        static DateTime EndOf(Menu_ToastData toast) => DateText.ParseOrDefault(toast.m_Datetime);
    }

    /// <summary>Returns the toasts that are still current, and clears the queue.</summary>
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
