using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// Signing up and in. A device authenticates with the account's secret and gets a session, which all other calls need, including the login.
/// </summary>
public sealed class AccountCalls(PlayerStore players, NewPlayers newPlayers, NameCheck names, GameDay day, Limits limits)
{
    public void AddTo(CallDesk desk)
    {
        desk.AddOpen("Signup", "Check", Check);
        desk.AddOpen("Signup", "Regist", Regist);
        desk.AddOpen("Signup", "Transfer", Transfer);
        desk.AddOpen("Login", "", call => desk.OnlyReads ? GoOn(call) : Login(call));
        desk.Add("Signup", "Linkage", Linkage);
        desk.Add("LoadUser", "", (_, player) => desk.OnlyReads ? Answer.WholeState(player) : day.StateOf(player));
        desk.Add("LoadUser", "Check", (_, _) => new Answer { CarriesNotices = true });
        desk.AddSecret("UserProfile", "m_Transfer", IssueTransfer);
    }

    /// <summary>
    /// Whoever signs in anew names no player or has no session yet. Games that run ask after a sleep, and mustn't join another computer's
    /// session.
    /// </summary>
    private Answer Check(ApiCall call)
    {
        if (call.UserID != 0 && call.Session != PlayerStore.NoSession)
        {
            players.Enter(call.UserID, call.Session);
        }

        var player = players.FindDevice(call.Number(AppConfigParam.USER_ID), call.Text(AppConfigParam.CNET_ID));
        return player is null ? Nobody() : Identity(player);
    }

    private Answer Regist(ApiCall call)
    {
        var name = call.TextOr(AppConfigParam.ID, "").Trim();
        var verdict = names.Check(name);
        if (verdict != eNameCheck.SUCCESS)
        {
            var refusal = Nobody();
            refusal[nameof(T_USER_DATA.m_NGWordCode)] = (int)verdict;
            return refusal;
        }

        if (call.Address != "")
        {
            if (limits.IsReached(eLimited.SIGN_UP, call.Address))
            {
                throw new Refusal(eRefusal.TOO_MANY, $"too many players sign up from {call.Address}");
            }

            limits.Count(eLimited.SIGN_UP, call.Address);
        }

        var player = newPlayers.Create(name, call.Language(AppConfigParam.TYPE));
        PlayerStore.TieToDevice(player);
        players.Add(player);
        return Identity(player);
    }

    private Answer Transfer(ApiCall call)
    {
        if (players.FindTransfer(call.Text(AppConfigParam.USER_ID), call.Text(AppConfigParam.CNET_ID)) is not { } player)
        {
            return Nobody();
        }

        player.IsMoving = true;
        PlayerStore.TieToDevice(player);
        players.Save(player);
        return Identity(player);
    }

    private Answer Login(ApiCall call)
    {
        var player = players.Enter(call.UserID, call.Session);
        PlayerStore.BeginSession(player);
        if (player.IsMoving)
        {
            player.IsMoving = false;
            players.EndTransfer(player);
        }

        day.LogIn(player);
        players.Save(player);
        return Session(player);
    }

    /// <summary>A login that changes nothing: the last session continues, and the new day begins when it can be stored.</summary>
    private Answer GoOn(ApiCall call) => Session(players.Enter(call.UserID, call.Session));

    private Answer Linkage(ApiCall call, Player player)
    {
        player.GamesServiceID = call.TextOr(AppConfigParam.SOCIAL_ID, "");
        return Identity(player);
    }

    private Answer IssueTransfer(ApiCall call, Player player)
    {
        var (id, password) = players.IssueTransfer(player);
        return new Answer
        {
            [nameof(SERVER_TASK_TRANSFORM.m_TransferID)] = id,
            [nameof(SERVER_TASK_TRANSFORM.m_TransferPass)] = password
        };
    }

    private static Answer Session(Player player) => new Answer
    {
        [nameof(T_USER_DATA.m_SSID)] = player.Data.m_SSID,
        [nameof(T_USER_DATA.m_T_USER_LOGIN)] = player.Data.m_T_USER_LOGIN
    }.WithProfile(player);

    private static Answer Nobody() => new() { [nameof(T_USER_DATA.m_UserID)] = 0 };

    private static Answer Identity(Player player) => new()
    {
        [nameof(T_USER_DATA.m_UserID)] = player.ID,
        [nameof(T_USER_DATA.m_ConnectionID)] = player.Data.m_ConnectionID,
        [nameof(T_USER_DATA.m_SSID)] = player.Data.m_SSID,
        [nameof(T_USER_DATA.m_UserCode)] = player.Data.m_UserCode,
        [nameof(T_USER_DATA.m_InquiryID)] = player.Data.m_InquiryID,
        [nameof(T_USER_DATA.m_NGWordCode)] = (int)eNameCheck.SUCCESS
    };
}
