using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.ContentBuilder;

/// <content>Checks what players can win, buy or request from friends.</content>
public sealed partial class TableCheck
{
    private readonly ILookup<int, M_GIFT_REWARD> _groupRewards =
        tables.Rows<M_GIFT_REWARD>(nameof(M_GIFT_REWARD)).ToLookup(reward => reward.m_GroupID);

    private void CheckRewards()
    {
        CheckRewards<M_ITEM_REWARD>(pack => pack.m_ItemID);
        CheckRewards<M_GIFT>(gift => gift.m_GiftID).ForEach(CheckGift);
        CheckRewards<M_QUEST>(mission => mission.m_QuestID).ForEach(CheckMission);
        foreach (var prize in CheckRewards<M_ARENA_RANK_REWARD>(prize => prize.m_RankID))
        {
            Expect(M_ARENA_BATTLE_LIST.Instance.FindID(prize.m_RankID) != null, "M_ARENA_RANK_REWARD", "rank", prize.m_RankID);
            CheckPictures($"M_ARENA_RANK_REWARD {prize.m_RankID}", prize.m_ApplyTypeArray);
        }

        foreach (var product in CheckRewards<M_SHOP>(product => product.m_ShopID))
        {
            Expect(M_ITEM_DICT.Instance.IsID(product.m_ConsumeItem), $"M_SHOP {product.m_ShopID}", "item", product.m_ConsumeItem);
            if (product.m_IconName == "" && product.m_ApplyTypeArray.FirstOrDefault() is not (eApplyType.ITEM or eApplyType.UNIT or eApplyType.EMBLEM))
            {
                _faults.Add($"M_SHOP {product.m_ShopID}: it can only be shown with an m_IconName");
            }
        }

        var lotteries = CheckRewards<M_GACHA>(lottery => lottery.m_GachaID);
        foreach (var card in CheckRewards<M_GACHA_STAMP>(card => card.m_GachaID))
        {
            Expect(lotteries.Exists(lottery => lottery.m_GachaID == card.m_GachaID), "M_GACHA_STAMP", "lottery", card.m_GachaID);
        }

        foreach (var lottery in lotteries)
        {
            var row = $"M_GACHA {lottery.m_GachaID}";
            if (lottery.m_ConsumeNumArray.Length != lottery.m_ApplyTypeArray.Length)
            {
                _faults.Add($"{row}: each button needs a price and prizes");
            }

            Expect(M_ITEM_DICT.Instance.IsID(lottery.m_ConsumeItem), row, "item", lottery.m_ConsumeItem);
            if (lottery.m_ConsumeItem == ITEM_ID.EXCHANGE_TICKET && (lottery.m_BlockNum > 0 || lottery.m_EndDatetime != ""))
            {
                _faults.Add($"{row}: players always earn its tickets and can't use them elsewhere, so it needs no limit and no end");
            }

            foreach (var prize in lottery.m_ApplyIDArray.Distinct().SelectMany(group => _groupRewards[group]).Where(BringsMore))
            {
                _faults.Add($"{row}: a capsule holds one thing, but {prize.m_ApplyType} {prize.m_ApplyID} brings several");
            }

            foreach (var unit in lottery.m_PickupIDArray)
            {
                Expect(M_UNIT_PARAM_DICT.Instance.IsID(unit), row, "unit", unit);
            }
        }

        foreach (var reward in _groupRewards.SelectMany(group => group))
        {
            CheckReward($"M_GIFT_REWARD {reward.m_GroupID}", reward.m_ApplyType, reward.m_ApplyID);
        }

        foreach (var capsule in M_ITEM_DICT.Instance.GetDictionary().Values.Where(item => item.GetItemType() == ITEM_TYPE.CAPSULE))
        {
            CheckReward($"M_ITEM {capsule.m_ItemID}", eApplyType.GROUP_SET, capsule.m_ItemID);
        }

        foreach (var group in _groupRewards.Where(group => GroupsBelow(group.Key).Contains(group.Key)))
        {
            _faults.Add($"M_GIFT_REWARD {group.Key}: the group contains itself");
        }
    }

    private void CheckGift(M_GIFT gift)
    {
        // Kinds of gifts; the table explains them.
        const int chest = 4;
        const int letter = 5;
        var row = $"M_GIFT {gift.m_GiftID}";
        if (gift.m_RequirementType == letter)
        {
            CheckTexts(row, [$"mesPresent_Letter_{gift.m_GiftID}_title", $"mesPresent_Letter_{gift.m_GiftID}_comment"]);
        }

        // A chest only shows its contents when it is opened.
        if (gift.m_RequirementType != chest)
        {
            CheckPictures(row, gift.m_ApplyTypeArray.Select(LoginSheet.LookOf));
        }
    }

    private void CheckMission(M_QUEST mission)
    {
        var row = $"M_QUEST {mission.m_QuestID}";
        var counts = mission.m_Type switch
        {
            eDeed.BATTLE_FOUGHT or eDeed.BATTLE_WON => Enum.IsDefined((eBattleType)mission.m_TypeID)
                && M_BATTLE_RULE_LIST.Instance.FindType((eBattleType)mission.m_TypeID) is not null,
            eDeed.CARD_PLAYED => mission.m_TypeID is >= 0 and < (int)FeatureType.NUM,
            _ => mission.m_TypeID == 0
        };
        Expect(Enum.IsDefined(mission.m_Type), row, "kind of mission", mission.m_Type);
        Expect(counts, row, $"{mission.m_Type} of kind", mission.m_TypeID);
        if (mission.m_TypeNumArray.Length == 0 || mission.m_TypeNumArray.Length != mission.m_ApplyTypeArray.Length)
        {
            _faults.Add($"{row}: it needs goals, and a reward for each");
        }

        foreach (var jump in mission.m_JumpStr.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            Expect(Scene_MenuCube.IsJump(jump), row, "jump", jump);
        }

        // The window shows what is in a group.
        var groups = mission.Entries().Where(reward => reward.Type == eApplyType.GROUP_SET).SelectMany(reward => _groupRewards[reward.ID]);
        CheckPictures(row, mission.m_ApplyTypeArray.Concat(groups.Select(reward => reward.m_ApplyType)));
    }

    /// <summary>Windows that list rewards have no picture for one that is drawn when it is given.</summary>
    private void CheckPictures(string row, IEnumerable<eApplyType> types)
    {
        foreach (var type in types.Distinct().Where(type => type is eApplyType.UNIT_CLASS or eApplyType.GROUP_RANDOM))
        {
            _faults.Add($"{row}: its window can't show {type}");
        }
    }

    /// <summary>The groups that a group can contain, directly or through other groups.</summary>
    private HashSet<int> GroupsBelow(int id)
    {
        var found = new HashSet<int>();
        var open = new Stack<int>([id]);
        while (open.TryPop(out var group))
        {
            foreach (var reward in _groupRewards[group].Where(reward => OpensGroup(reward) && found.Add(reward.m_ApplyID)))
            {
                open.Push(reward.m_ApplyID);
            }
        }

        return found;
    }

    private static bool BringsMore(M_GIFT_REWARD reward) => OpensGroup(reward) || IsItem(reward, ITEM_TYPE.GIFTPACK);

    /// <summary>A capsule contains the group with its number.</summary>
    private static bool OpensGroup(M_GIFT_REWARD reward) => IsGroup(reward.m_ApplyType) || IsItem(reward, ITEM_TYPE.CAPSULE);

    private static bool IsItem(M_GIFT_REWARD reward, ITEM_TYPE type) =>
        reward.m_ApplyType == eApplyType.ITEM && M_ITEM_DICT.Instance.Find(reward.m_ApplyID)?.GetItemType() == type;

    private static bool IsGroup(eApplyType type) => type is eApplyType.GROUP_SET or eApplyType.GROUP_RANDOM;

    /// <summary>Checks the rewards of a whole table, which is named after its row type.</summary>
    private List<T> CheckRewards<T>(Func<T, int> id)
        where T : ApplyListRow, new()
    {
        var rows = tables.Rows<T>(typeof(T).Name).ToList();
        foreach (var rewards in rows)
        {
            rewards.JsonToArray();
            CheckRewards($"{typeof(T).Name} {id(rewards)}", rewards.m_ApplyTypeArray, rewards.m_ApplyIDArray, rewards.m_ApplyNumArray);
        }

        return rows;
    }

    private void CheckRewards(string row, eApplyType[] types, int[] ids, int[] counts)
    {
        if (types.Length != ids.Length || ids.Length != counts.Length)
        {
            _faults.Add($"{row}: its rewards need as many kinds as ids and counts");
        }

        foreach (var (type, id) in types.Zip(ids))
        {
            CheckReward(row, type, id);
        }
    }

    private void CheckReward(string row, eApplyType type, int id)
    {
        var exists = type switch
        {
            eApplyType.ITEM => M_ITEM_DICT.Instance.IsID(id),
            eApplyType.UNIT => M_UNIT_PARAM_DICT.Instance.IsID(id),
            eApplyType.UNIT_CLASS => M_CLASS_LIST.Instance.FindID(id) != null,
            eApplyType.EMBLEM => M_EMBLEM_LIST.Instance.FindID(id) != null,
            _ when IsGroup(type) => _groupRewards.Contains(id),
            _ => false
        };
        var kind = IsGroup(type) ? "reward group" : type.ToString().ToLowerInvariant();
        Expect(exists, row, kind, id);
    }

    /// <summary>Friends can request every ordinary item that has a request count.</summary>
    private void CheckRequests()
    {
        foreach (var item in M_ITEM_DICT.Instance.GetDictionary().Values.Where(
            item => item.m_Request_Num > 0 && item.GetItemType() == ITEM_TYPE.NORMAL))
        {
            if (!M_ITEM.IsChip(item.m_ItemID))
            {
                _faults.Add($"M_ITEM {item.m_ItemID}: friends could ask for it; it needs another kind");
            }
            else if (item.m_Request_Num % item.GetDonationItemNum() != 0)
            {
                _faults.Add(
                    $"M_ITEM {item.m_ItemID}: friends ask for {item.m_Request_Num}, which isn't a number of gifts of {item.GetDonationItemNum()}");
            }
        }
    }
}
