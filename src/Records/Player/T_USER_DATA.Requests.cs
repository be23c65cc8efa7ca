namespace Quillmoor.Records;

/// <content>
/// Changes by the player: applied here first, so that the screen shows them at once, then sent to the server. The next answer that contains
/// the member brings the server's value.
/// </content>
public sealed partial class T_USER_DATA
{
    private const string OsType = "1";
    private const string BuildType = "1";

    /// <summary>The latest request made here; screens wait for it.</summary>
    public T_USER_DATA_TASK? m_LastTask { get; private set; }

    public bool IsLastTask_End => m_LastTask?.IsAsyncEnd ?? false;

    public bool IsLastTask_StateOK => m_LastTask?.IsStateOK ?? false;

    public void LastTask_Reset() => m_LastTask = null;

    /// <summary>Asks whether this installation has an account.</summary>
    public void SingUp() => Send(SignUpCheck());

    /// <summary>The call that asks for the account stored here. While somebody is logged in, it renews their session.</summary>
    public T_USER_DATA_TASK SignUpCheck() =>
        NewAccountTask("Signup",
            (AppConfigParam.MODE, "Check"),
            (AppConfigParam.USER_ID, $"{RecordContext.Account.UserID}"),
            (AppConfigParam.CNET_ID, RecordContext.Account.ConnectionID),
            (AppConfigParam.OS_TYPE, OsType),
            (AppConfigParam.BD_TYPE, BuildType));

    /// <summary>Creates a new account.</summary>
    public void Regist(string name)
    {
        List<(string, string)> parameters =
        [
            (AppConfigParam.MODE, "Regist"),
            (AppConfigParam.CNET_ID, RecordContext.Account.ConnectionID),
            (AppConfigParam.TYPE, $"{RecordContext.Language:D}"),
            (AppConfigParam.OS_TYPE, OsType),
            (AppConfigParam.BD_TYPE, BuildType)
        ];
        if (name != "")
        {
            parameters.Add((AppConfigParam.ID, name));
        }

        SendAccount("Signup", [.. parameters]);
    }

    /// <summary>Moves an account here from another device.</summary>
    public void Transfer(string transferID, string password) =>
        SendAccount("Signup",
            (AppConfigParam.MODE, "Transfer"),
            (AppConfigParam.USER_ID, transferID),
            (AppConfigParam.CNET_ID, password),
            (AppConfigParam.OS_TYPE, OsType),
            (AppConfigParam.BD_TYPE, BuildType));

    /// <summary>Links the account to the player's games service.</summary>
    public void Linkage() =>
        SendAccount("Signup",
            (AppConfigParam.MODE, "Linkage"),
            (AppConfigParam.USER_ID, $"{RecordContext.Account.UserID}"),
            (AppConfigParam.OS_TYPE, OsType),
            (AppConfigParam.BD_TYPE, BuildType));

    public void Login()
    {
        m_UserID = RecordContext.Account.UserID;

        // Stays if the server doesn't store languages.
        m_T_USER_PROFILE.m_Language = (int)RecordContext.Language;
        SendAccount("Login");
    }

    public void LoadUserData() => Send("LoadUser");

    public bool SendDisplayName(string name) =>
        Change(ref m_T_USER_PROFILE.m_DisplayName, name) && SendProfile("m_DisplayName", Base64Url.StrEncode(name));

    public bool SendDeckName(int slot, string name) =>
        Change(ref m_T_DECK[slot].m_Name, name)
        && Send("UserDeck",
            (AppConfigParam.MODE, "Name"), (AppConfigParam.BTL_DECK, $"{slot}"), (AppConfigParam.ID, Base64Url.StrEncode(name)));

    public bool SendLanguage(eLanguage language)
    {
        if (!Change(ref m_T_USER_PROFILE.m_Language, (int)language))
        {
            return false;
        }

        RecordContext.Language = language;
        RecordContext.Account.SaveLanguage(language);
        return SendProfile("m_Language", $"{language:D}");
    }

    public bool SendDeckSelected(int slot) =>
        Change(ref m_T_USER_PROFILE.m_DeckSelected, slot) && SendProfile("m_DeckSelected", $"{slot}");

    public bool SendEmblem(int emblemID) => Change(ref m_T_USER_PROFILE.m_Emblem, emblemID) && SendProfile("m_Emblem", $"{emblemID}");

    public bool SendTutorialFlag(int progress) =>
        Change(ref m_T_USER_PROFILE.m_TutorialFlag, progress) && SendProfile("m_TutorialFlag", $"{progress}");

    /// <summary>Records that a hint was shown; the server is told every time.</summary>
    public bool SendOneshotTutorialFlag(int hint)
    {
        m_T_USER_PROFILE.m_OneshotTutorialFlag |= 1 << hint;
        return SendProfile("m_OneshotTutorialFlag", $"{hint}");
    }

    public bool SendFirebaseTokenID(string token) => Change(ref m_FirebaseTokenID, token) && SendProfile("m_FirebaseTokenID", token);

    /// <summary>Asks the server to create the invitation link if there is none yet.</summary>
    public bool UpdateDynamicLink() => m_DynamicLink == "" && SendProfile("m_DynamicLink");

    public bool UpdateDynamicLink_ChanceBattle() => m_DynamicLink_ChanceBattle == "" && SendProfile("m_DynamicLink_ChanceBattle");

    public bool SendNewsFlag(int bit, bool on) => SetNewsFlag(bit, on) && SendBit("m_NewsFlag", bit, on);

    public bool SendStatusFlag(int bit, bool on) => SetStatusFlag(bit, on) && SendBit("m_StatusFlag", bit, on);

    public bool SendTwitterURLIcon(string url) =>
        Change(ref m_T_USER_PROFILE.m_TwitterProfileImageURL, url) && SendProfile("m_TwitterProfileImageURL", Base64Url.StrEncode(url));

    /// <summary>Marks a new unit as seen.</summary>
    public bool SendUnitNewsFlag_Off(int unitID) =>
        FindHaveUnitID(unitID) is { } unit
        && Change(ref unit.m_Flag, 0u)
        && Send("UserUnit", (AppConfigParam.MODE, "Flag"), (AppConfigParam.ID, $"{unitID}"));

    public bool SendDeck(int slot)
    {
        m_T_DECK[slot].ArrayToJson();
        return Send("UserDeck",
            (AppConfigParam.MODE, "Change"), (AppConfigParam.BTL_DECK, $"{slot}"), (AppConfigParam.ID, m_T_DECK[slot].m_UnitIDJson));
    }

    /// <summary>Puts a unit into the selected deck; a unit that is already in it swaps places.</summary>
    public bool SendSelectedDeckUnitID(int position, int unitID)
    {
        var units = GetDeckSelect().m_UnitID;
        var found = Array.IndexOf(units, unitID);
        if (found == position)
        {
            return false;
        }

        if (found >= 0)
        {
            units[found] = units[position];
        }

        units[position] = unitID;
        return SendDeck(GetDeckSlotSelectID());
    }

    private static bool Change<T>(ref T member, T value)
    {
        if (EqualityComparer<T>.Default.Equals(member, value))
        {
            return false;
        }

        member = value;
        return true;
    }

    private bool SendProfile(string member) => Send("UserProfile", (AppConfigParam.MODE, member));

    private bool SendProfile(string member, string value) =>
        Send("UserProfile", (AppConfigParam.MODE, member), (AppConfigParam.ID, value));

    private bool SendBit(string member, int bit, bool on) =>
        Send("UserProfile", (AppConfigParam.MODE, member), (AppConfigParam.ID, $"{bit}"), (AppConfigParam.TYPE, on ? "1" : "0"));

    private void SendAccount(string api, params (string Key, string Value)[] parameters) => Send(NewAccountTask(api, parameters));

    private bool Send(string api, params (string Key, string Value)[] parameters) => Send(NewTask(api, parameters));

    private bool Send(T_USER_DATA_TASK task)
    {
        m_LastTask = task;
        return task.Request();
    }

    private T_USER_DATA_TASK NewAccountTask(string api, params (string Key, string Value)[] parameters)
    {
        var gamesServiceID = RecordContext.Account.GamesServiceID;
        return NewTask(api, gamesServiceID == null ? parameters : [.. parameters, (AppConfigParam.SOCIAL_ID, gamesServiceID)]);
    }

    private T_USER_DATA_TASK NewTask(string api, (string Key, string Value)[] parameters)
    {
        var task = new T_USER_DATA_TASK(this, api);
        foreach (var (key, value) in parameters)
        {
            task.SetParam(key, value);
        }

        return task;
    }
}
