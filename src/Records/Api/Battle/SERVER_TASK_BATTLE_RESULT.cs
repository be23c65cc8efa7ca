namespace Quillmoor.Records;

/// <summary>Reports the end of a battle and gets its rewards.</summary>
public sealed partial class SERVER_TASK_BATTLE_RESULT : BattleTask
{
    private const int Win = 1;

    public bool m_RewardLimit;

    /// <summary>The player has beaten the same opponent too often this week: this victory brings nothing.</summary>
    public bool m_OpponentLimit;

    /// <summary>Other players are still fighting. The result counts and brings its rewards once they have finished.</summary>
    public bool m_IsPutOff;

    /// <summary>The players' clients disagree about the result, so nobody has won or lost.</summary>
    public bool m_IsDisputed;

    /// <summary>It was reported as won before anybody could have won it, so nobody has.</summary>
    public bool m_IsTooShort;

    public bool m_ClearFlag_Chapter;
    public bool m_ClearFlag_Episode;
    public int m_ArenaPoint;

    /// <summary>Misspelled in the protocol.</summary>
    public int m_rewardCupsule;

    public List<M_REWARD_APPLY> m_mainRewardData = [];
    public bool m_rewardCapsuleGet;
    public M_REWARD_APPLY? m_rewardCapsuleObj;
    public List<M_REWARD_APPLY> m_chanceRewardData = [];
    public FRIEND_INFO m_FRIEND_INFO = new();
    public List<T_USER_PROFILE> m_CanFriendList = [];

    /// <summary>
    /// The player's points in the arena before this battle. They may have changed during it, when a season ended. Null if the server doesn't
    /// tell.
    /// </summary>
    public int? m_ArenaPointBefore;

    public int m_BattlePoint;

    public int m_AddBattlePoint;

    public SERVER_TASK_BATTLE_RESULT(
        int userID, eBattleType type, string roomName, int result, int stars, int mvpUnitID, string log, int score, string replay)
        : base("Result", userID, type, roomName)
    {
        SetParam(AppConfigParam.BTL_RESLUT, result);
        SetParam(AppConfigParam.BTL_STAR, stars);
        SetParam(AppConfigParam.BTL_MVP, mvpUnitID);
        SetParam(AppConfigParam.BTL_LOG, log);
        SetParam(AppConfigParam.BTL_SCORE, score);
        logUtils.SetBattleLog(this, log);
        SetParam(AppConfigParam.BTL_REPLAY_VER, VersionManager.Battle);
        if (replay != "")
        {
            SetParam(AppConfigParam.BTL_REPLAY_DATA, replay);
        }

        m_ClearFlag_Episode = type == eBattleType.STORY && result == Win;
    }

    /// <summary>A report that was made earlier.</summary>
    public SERVER_TASK_BATTLE_RESULT(Dictionary<string, string> parameters) : base("Result", 0, eBattleType.PRACTICE, "")
    {
        foreach (var (key, value) in parameters)
        {
            SetParam(key, value);
        }
    }

    /// <summary>The computer opponent, for the screen that shows the result.</summary>
    public T_USER_PROFILE? ComputerProfile { get; private set; }

    /// <param name="opponentID">Not sent when negative.</param>
    /// <param name="followedIDs">The followed players, as a JSON array; not sent when empty.</param>
    /// <param name="computerProfile">The opponent, if it is a computer player.</param>
    public bool Request_Arena(int rank, int opponentID, string followedIDs, T_USER_PROFILE? computerProfile)
    {
        SetParam(AppConfigParam.BTL_RANK, rank);
        if (opponentID >= 0)
        {
            SetParam(AppConfigParam.BTL_OPPID, opponentID);
        }

        if (followedIDs != "")
        {
            SetParam(AppConfigParam.BTL_FOLLOW, followedIDs);
        }

        ComputerProfile = computerProfile;
        return Request();
    }

    public bool Request_Friend(int requestID, int opponentID, string followedIDs, T_USER_PROFILE? computerProfile) =>
        Request_Arena(requestID, opponentID, followedIDs, computerProfile);

    public bool Request_Tournament(int competitionID)
    {
        SetParam(AppConfigParam.BTL_RANK, competitionID);
        return Request();
    }

    public bool Request_LimitedEvent(int eventID)
    {
        SetParam(AppConfigParam.BTL_RANK, eventID);
        return Request();
    }

    /// <summary>Also adds the rewards of the capsule and of a chance battle to the main ones.</summary>
    public override void ResponseJson(string json)
    {
        base.ResponseJson(json);
        if (m_rewardCapsuleObj is { m_ApplyType: not eApplyType.NONE })
        {
            m_mainRewardData.Add(m_rewardCapsuleObj);
        }

        m_mainRewardData.AddRange(m_chanceRewardData);
    }
}
