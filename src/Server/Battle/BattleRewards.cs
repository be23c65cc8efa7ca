using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Rewards for battles against others, limited per day.</summary>
public sealed class BattleRewards(Rewards rewards)
{
    /// <summary>Reward group of the capsule that new players open in the tutorial: it always contains a unit or a copy of one.</summary>
    public const int FirstCapsule = 50099;

    /// <summary>Whether today's rewards are used up; the player can buy new ones.</summary>
    public static bool IsLimitReached(Player player) => Limit.m_TypeValue > 0 && CountToday(player) >= Limit.m_TypeValue;

    private static M_ITEM Limit => M_ITEM_DICT.Instance.Find(ITEM_ID.REWARD_RESET) ?? new M_ITEM();

    /// <summary>Gives the rewards of a win in the player's rank.</summary>
    public List<M_REWARD_APPLY> GrantWin(Player player)
    {
        var matching = player.Data.m_T_MATCHING;
        matching.m_RewardCount = CountToday(player) + 1;
        matching.m_UpdateDatetime = AppDateTime.GetNowToString();
        var given = M_ARENA_BATTLE_LIST.Instance.FindID(player.Arena.m_RankID) is { } rank ? rewards.GrantGroup(player, rank.m_RewardMain) : [];
        if (player.Data.FindHaveItemID(ITEM_ID.BOOST_COIN) is { IsRunning: true } && M_ITEM_DICT.Instance.Find(ITEM_ID.BOOST_COIN) is { } boost)
        {
            foreach (var coins in given.Where(reward => reward is { m_ApplyType: eApplyType.ITEM, m_ApplyID: ITEM_ID.COIN }))
            {
                coins.m_ApplyNum += Holdings.Add(player, ITEM_ID.COIN, coins.m_ApplyNum * boost.m_TypeValue / 100);
            }
        }

        return given;
    }

    /// <summary>Puts a treasure capsule into a free slot. The reward's number is 0 when all are taken, and the capsule is lost.</summary>
    public static M_REWARD_APPLY? GrantCapsule(Player player)
    {
        if (M_ARENA_BATTLE_LIST.Instance.FindID(player.Arena.m_RankID) is not { m_RewardCapsule: > 0 } rank)
        {
            return null;
        }

        var capsules = player.Data.m_T_CAPSULE;
        capsules.JsonToArray();
        var slot = Array.FindIndex(capsules.m_RewardArray, capsule => capsule <= 0);
        if (slot >= 0)
        {
            SetCapsule(capsules, slot, rank.m_RewardCapsule, rank.m_RankID);
        }

        return new M_REWARD_APPLY
        {
            m_ApplyType = eApplyType.ITEM,
            m_ApplyID = rank.m_RewardCapsule,
            m_ApplyNum = slot >= 0 ? 1 : 0,
            m_BindData = new M_BIND_DATA { m_M_ITEM = M_ITEM_DICT.Instance.Find(rank.m_RewardCapsule) }
        };
    }

    /// <summary>Opens the capsule in a slot, for stars or for energy. Its reward group has the same ID.</summary>
    public List<M_REWARD_APPLY> OpenCapsule(Player player, int slot, bool withEnergy)
    {
        var capsules = player.Data.m_T_CAPSULE;
        capsules.JsonToArray();
        if (M_ITEM_DICT.Instance.Find(capsules.m_RewardArray.ElementAtOrDefault(slot)) is not { } capsule)
        {
            throw new Refusal(eRefusal.NOT_NOW, $"there is no capsule in slot {slot}");
        }

        Holdings.Pay(player, withEnergy ? ITEM_ID.ENERGY : ITEM_ID.STAR, withEnergy ? capsule.m_Request_Num : capsule.m_TypeValue);
        SetCapsule(capsules, slot, 0, 0);
        return rewards.GrantGroup(player, player.Profile.m_TutorialFlag == (int)eTutorial.CAPUSEL ? FirstCapsule : capsule.m_ItemID);
    }

    /// <summary>Buys another day's worth of battle rewards. Free if a new day has already reset the limit.</summary>
    public static void ResetLimit(Player player)
    {
        if (IsLimitReached(player))
        {
            Holdings.Pay(player, ITEM_ID.ENERGY, Limit.m_Request_Num);
            player.Data.m_T_MATCHING.m_RewardCount = 0;
        }
    }

    private static int CountToday(Player player)
    {
        var matching = player.Data.m_T_MATCHING;
        return AppDateTime.IsBlockTypeReset(eBlockType.PERIOD_DAY, matching.m_UpdateDatetime) ? 0 : matching.m_RewardCount;
    }

    private static void SetCapsule(T_CAPSULE capsules, int slot, int itemID, int rankID)
    {
        capsules.m_RewardArray[slot] = itemID;
        capsules.m_RankArray[slot] = rankID;
        capsules.m_RewardJson = JsonHelper.ArryToJson(capsules.m_RewardArray);
        capsules.m_RankJson = JsonHelper.ArryToJson(capsules.m_RankArray);
    }
}
