using System.Globalization;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// Linked accounts of other services. Only names are stored: the access tokens sent with them are never kept or forwarded.
/// </summary>
public sealed class SnsCalls(TimeLine timeLine)
{
    private const int LongestName = 200;

    public void AddTo(CallDesk desk)
    {
        Add(desk, SERVER_TASK_SNS.Mode.Get, (_, _) => { });
        Add(desk, SERVER_TASK_SNS.Mode.SetReleaseSettingTwitter, (call, sns) => sns.m_ReleaseSetting_Twitter = Release(call));
        Add(desk, SERVER_TASK_SNS.Mode.SetReleaseSettingYoutube, (call, sns) => sns.m_ReleaseSetting_Youtube = Release(call));
        Add(desk, SERVER_TASK_SNS.Mode.SetTwitter, (call, sns) =>
        {
            var before = sns.m_URL_Twitter;
            sns.m_URL_Twitter = Account(call);
            Tell(sns.m_UserID, before, sns.m_URL_Twitter, T_TIME_LINE.eAction.TWITTER_CONECT);
            sns.m_TwitterID = sns.m_URL_Twitter != ""
                && long.TryParse(call.TextOr(AppConfigParam.SNS_TWITTER_ID, ""), CultureInfo.InvariantCulture, out var id) ? id : 0;
        });
        Add(desk, SERVER_TASK_SNS.Mode.SetYoutube, (call, sns) =>
        {
            var before = sns.m_URL_Youtube;
            sns.m_URL_Youtube = Account(call);
            Tell(sns.m_UserID, before, sns.m_URL_Youtube, T_TIME_LINE.eAction.YOUTUBE_CONECT);
        });
    }

    /// <summary>What another player sees of the accounts.</summary>
    public static T_USER_SNS AsSeen(T_USER_SNS sns, bool isFriend) => new()
    {
        m_UserID = sns.m_UserID,
        m_URL_Twitter = IsShown(sns.m_ReleaseSetting_Twitter, isFriend) ? sns.m_URL_Twitter : "",
        m_URL_Youtube = IsShown(sns.m_ReleaseSetting_Youtube, isFriend) ? sns.m_URL_Youtube : ""
    };

    private static void Add(CallDesk desk, SERVER_TASK_SNS.Mode mode, Action<ApiCall, T_USER_SNS> change) =>
        desk.Add("Sns", $"{mode:D}", (call, player) =>
        {
            var sns = player.Data.m_T_USER_SNS;
            sns.m_UserID = player.ID;
            change(call, sns);
            return new Answer { [nameof(SERVER_TASK_SNS.T_USER_SNS)] = sns };
        });

    /// <summary>Tells friends about a newly linked account, but only once, however often it is linked again.</summary>
    private void Tell(int playerID, string before, string account, T_TIME_LINE.eAction action)
    {
        if (account == before)
        {
            return;
        }

        timeLine.Remove(playerID, otherID: 0, action);
        if (account != "")
        {
            timeLine.Add(new T_TIME_LINE { m_UserID = playerID, m_Action = action });
        }
    }

    private static bool IsShown(eReleaseSetting release, bool isFriend) => release switch
    {
        eReleaseSetting.All => true,
        eReleaseSetting.Friend => isFriend,
        _ => false
    };

    private static eReleaseSetting Release(ApiCall call) =>
        (eReleaseSetting)Math.Clamp(call.Number(AppConfigParam.ID), (int)eReleaseSetting.All, (int)eReleaseSetting.Close);

    /// <summary>An empty name unlinks the current account.</summary>
    private static string Account(ApiCall call) => call.TextOr(AppConfigParam.SNS_URL, "") is { Length: <= LongestName } name
        ? name
        : throw new Refusal(eRefusal.UNVERIFIED, "invalid account name");
}
