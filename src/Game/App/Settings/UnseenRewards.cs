using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Rewards that the player has received but not seen yet, because the game was closed or the server's answer was lost. The settings keep
/// them for the next home.
/// </summary>
public static class UnseenRewards
{
    private static PlayerPrefsData Data => AppPlayerPrefs.Data;

    /// <summary>Call before sending a request for rewards: if its answer gets lost, the home asks for it again.</summary>
    public static void Expect(AppServerTask request)
    {
        Data.m_OpenRequest = request.CallID = ApiRequest.NewId();
        AppPlayerPrefs.SaveData();
    }

    /// <summary>Call when the answer to such a request has arrived without rewards.</summary>
    public static void ExpectNone(AppServerTask request)
    {
        if (Data.m_OpenRequest == request.CallID)
        {
            Data.m_OpenRequest = "";
            AppPlayerPrefs.SaveData();
        }
    }

    /// <summary>Asks for the rewards whose answer was lost, only once.</summary>
    public static void Recall(Component asker)
    {
        var request = Data.m_OpenRequest;
        if (request.Length > 0)
        {
            Data.m_OpenRequest = "";
            AppPlayerPrefs.SaveData();
            AppManager.Server.Ask(asker, new SERVER_TASK_LOST_REWARDS(request), Keep);
        }
    }

    /// <summary>
    /// Keeps the contents of capsules, or a competition's prizes, for the home, in case the player leaves the game before seeing them; []
    /// clears them.
    /// </summary>
    public static void KeepCapsules(List<M_REWARD_APPLY> rewards)
    {
        Data.m_UnseenDraw = rewards.Count == 0 ? "" : JsonOverlay.Write(rewards);
        Data.m_OpenRequest = "";
        AppPlayerPrefs.SaveData();
    }

    /// <summary>Returns the kept capsules and clears them.</summary>
    public static List<M_REWARD_APPLY> TakeCapsules() => Take<List<M_REWARD_APPLY>>(ref Data.m_UnseenDraw);

    /// <summary>Keeps a change of rank for the home, in case the player leaves before seeing it: the server reports it only once.</summary>
    public static void KeepRank(UnseenRank rank)
    {
        Data.m_UnseenRank = JsonOverlay.Write(rank);
        Data.m_OpenRequest = "";
        AppPlayerPrefs.SaveData();
    }

    /// <summary>Returns the kept change of rank and clears it; without a change when there was none.</summary>
    public static UnseenRank TakeRank() => Take<UnseenRank>(ref Data.m_UnseenRank);

    /// <summary>Clears everything, so that the next home doesn't show it. The caller has to save.</summary>
    public static void Forget() => Data.m_UnseenDraw = Data.m_UnseenRank = Data.m_OpenRequest = "";

    private static void Keep(SERVER_TASK_LOST_REWARDS answer)
    {
        if (answer.m_RankingRewardFlag > 0)
        {
            KeepRank(new UnseenRank
            {
                m_Arena = answer.m_T_ARENA_RANK,
                m_Rewards = answer.m_RewardList,
                m_Flag = (eRankingRewardFlag)answer.m_RankingRewardFlag,
                m_PromotedValue = answer.m_PromotedValue,
            });
        }
        else if (answer.m_RewardList.Count + answer.m_RewardData.Count > 0)
        {
            KeepCapsules([.. answer.m_RewardList, .. answer.m_StampList, .. answer.m_RewardData]);
        }
    }

    private static T Take<T>(ref string kept)
        where T : new()
    {
        var text = kept;
        kept = "";
        AppPlayerPrefs.SaveData();
        return AppPlayerPrefs.ReadRecord<T>(text);
    }
}
