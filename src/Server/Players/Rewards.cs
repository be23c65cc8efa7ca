using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Gives players what they win, buy or draw, and describes it in the form that all reward windows read.</summary>
public sealed class Rewards(GameTables tables, Random random)
{
    private const int EnergyForEmblem = 20;

    private readonly ILookup<int, M_GIFT_REWARD> _groups = tables.Rows<M_GIFT_REWARD>().ToLookup(reward => reward.m_GroupID);

    /// <summary>The possible contents of a group, from the table M_GIFT_REWARD.</summary>
    public IEnumerable<M_GIFT_REWARD> Group(int id) => _groups[id];

    /// <summary>Draws a group's rewards, down to single items, for a player who takes them later.</summary>
    public IEnumerable<M_GIFT_REWARD> Draw(int id)
    {
        var lottery = Group(id).Where(reward => reward.m_Lottery != 0).ToList();
        var drawn = Group(id).Where(reward => reward.m_Lottery == 0);
        return (lottery.Count > 0 ? drawn.Append(Pick(lottery, reward => reward.m_Weight)) : drawn).SelectMany(
            reward => reward.m_ApplyType is eApplyType.GROUP_SET or eApplyType.GROUP_RANDOM
                ? Enumerable.Range(0, CountOf(reward)).SelectMany(_ => Draw(reward.m_ApplyID))
                : [new M_GIFT_REWARD { m_ApplyType = reward.m_ApplyType, m_ApplyID = reward.m_ApplyID, m_ApplyNum = CountOf(reward) }]);
    }

    /// <summary>A group as players see it before they get it. A nested group is shown as the item with its number.</summary>
    public List<M_REWARD_APPLY> Show(int id) =>
    [
        .. Group(id).Select(reward => Show(
            reward.m_ApplyType is eApplyType.GROUP_SET or eApplyType.GROUP_RANDOM ? eApplyType.ITEM : reward.m_ApplyType,
            reward.m_ApplyID,
            reward.m_ApplyNum))
    ];

    /// <summary>A reward that hasn't been given yet.</summary>
    public static M_REWARD_APPLY Show(eApplyType type, int id, int num) => new()
    {
        m_ApplyType = type,
        m_ApplyID = id,
        m_ApplyNum = num,
        m_BindData = new M_BIND_DATA
        {
            m_M_ITEM = type == eApplyType.ITEM ? M_ITEM_DICT.Instance.Find(id) : null,
            m_M_UNIT_PARAM = type == eApplyType.UNIT ? M_UNIT_PARAM_DICT.Instance.Find(id) : null,
            m_M_EMBLEM = type == eApplyType.EMBLEM ? M_EMBLEM_LIST.Instance.FindID(id) : null
        }
    };

    /// <summary>Gives all rewards of a group, but only one of those marked as a lottery.</summary>
    public List<M_REWARD_APPLY> GrantGroup(Player player, int id, int times = 1)
    {
        var given = Group(id).Where(reward => reward.m_Lottery == 0)
            .SelectMany(reward => Grant(player, reward.m_ApplyType, reward.m_ApplyID, CountOf(reward) * times))
            .ToList();
        var lottery = Group(id).Where(reward => reward.m_Lottery != 0).ToList();
        for (var i = 0; i < times && lottery.Count > 0; i++)
        {
            var drawn = Pick(lottery, reward => reward.m_Weight);
            given.AddRange(Grant(player, drawn.m_ApplyType, drawn.m_ApplyID, CountOf(drawn)));
        }

        return given;
    }

    /// <summary>Gives all of a row's rewards.</summary>
    public List<M_REWARD_APPLY> GrantAll(Player player, ApplyListRow row, int times = 1)
    {
        row.JsonToArray();
        return GrantList(player, row.m_ApplyTypeArray, row.m_ApplyIDArray, row.m_ApplyNumArray, times);
    }

    /// <summary>Gives the rewards of three parallel lists: kinds, IDs and numbers.</summary>
    public List<M_REWARD_APPLY> GrantList(Player player, eApplyType[] types, int[] ids, int[] numbers, int times = 1) =>
        [.. types.Zip(ids, numbers).SelectMany(entry => Grant(player, entry.First, entry.Second, entry.Third * times))];

    /// <summary>Gives a single reward, or those of a group.</summary>
    public List<M_REWARD_APPLY> Grant(Player player, eApplyType type, int id, int num)
    {
        switch (type)
        {
            case eApplyType.ITEM when M_ITEM_DICT.Instance.Find(id)?.GetItemType() == ITEM_TYPE.GIFTPACK:
                return [Show(type, id, num), .. GrantAll(player, M_ITEM_REWARD_DICT.Instance.Find(id) ?? new M_ITEM_REWARD(), num)];
            case eApplyType.ITEM when M_ITEM_DICT.Instance.Find(id)?.GetItemType() == ITEM_TYPE.CAPSULE:
                // Only those won in battles have slots to wait in; all others open at once.
                return [Show(type, id, num), .. GrantGroup(player, id, num)];
            case eApplyType.ITEM:
                return [GrantItem(player, id, num)];
            case eApplyType.UNIT:
                return [GrantUnit(player, id, num)];
            case eApplyType.UNIT_CLASS:
                return [GrantUnit(player, Pick(UnitsOfClass(id), _ => 1).m_UnitID, num)];
            case eApplyType.EMBLEM:
                return [GrantEmblem(player, id)];
            case eApplyType.GROUP_SET or eApplyType.GROUP_RANDOM:
                return GrantGroup(player, id, num);
            case eApplyType.NONE:
                return [];
            default:
                throw new InvalidDataException($"Unknown reward type {type}.");
        }
    }

    /// <summary>Picks one at random by weight.</summary>
    public T Pick<T>(IReadOnlyList<T> choices, Func<T, int> weight)
    {
        var place = random.Next(Math.Max(choices.Sum(weight), 1));
        foreach (var choice in choices)
        {
            place -= weight(choice);
            if (place < 0)
            {
                return choice;
            }
        }

        throw new InvalidDataException("There are no rewards to draw from.");
    }

    /// <summary>When it waits as a present, the reward's number is 0, and its clone has the true one.</summary>
    public static M_REWARD_APPLY GrantItem(Player player, int itemID, int num)
    {
        var added = Holdings.Add(player, itemID, num);
        return new M_REWARD_APPLY
        {
            m_ApplyType = eApplyType.ITEM,
            m_ApplyID = itemID,
            m_ApplyNum = added,
            m_BindData = new M_BIND_DATA { m_T_ITEM = Holdings.Record(player, itemID), m_M_ITEM = M_ITEM_DICT.Instance.Find(itemID) },
            m_Clone = added < num ? new M_REWARD_CLONE { m_ApplyType = eApplyType.ITEM, m_ApplyID = itemID, m_ApplyNum = num } : null
        };
    }

    /// <summary>
    /// Combines equal items of rewards that the player collects together. Those that wait as presents stay apart, because the list says so.
    /// </summary>
    public static List<M_REWARD_APPLY> Sum(IEnumerable<M_REWARD_APPLY> given)
    {
        var sums = new List<M_REWARD_APPLY>();
        foreach (var reward in given)
        {
            if (IsPlain(reward) && sums.Find(sum => IsPlain(sum) && sum.m_ApplyID == reward.m_ApplyID) is { } same)
            {
                (same.m_ApplyNum, same.m_BindData) = (same.m_ApplyNum + reward.m_ApplyNum, reward.m_BindData);
            }
            else
            {
                sums.Add(reward);
            }
        }

        return sums;

        static bool IsPlain(M_REWARD_APPLY reward) => reward is { m_ApplyType: eApplyType.ITEM, m_ApplyNum: > 0, m_Clone: null };
    }

    private int CountOf(M_GIFT_REWARD reward) => reward.m_ApplyNum + random.Next(reward.m_ApplyNumRnd + 1);

    /// <summary>Players who have it from an earlier year get energy instead.</summary>
    private static M_REWARD_APPLY GrantEmblem(Player player, int emblemID)
    {
        if (Holdings.HasEmblem(player, emblemID))
        {
            return GrantItem(player, ITEM_ID.ENERGY_FREE, EnergyForEmblem);
        }

        var emblem = new T_EMBLEM { m_EmblemID = emblemID };
        player.Data.m_T_EMBLEM = [.. player.Data.m_T_EMBLEM, emblem];
        return new M_REWARD_APPLY
        {
            m_ApplyType = eApplyType.EMBLEM,
            m_ApplyID = emblemID,
            m_ApplyNum = 1,
            m_BindData = new M_BIND_DATA { m_T_EMBLEM = emblem, m_M_EMBLEM = M_EMBLEM_LIST.Instance.FindID(emblemID) }
        };
    }

    /// <summary>
    /// The first copy is the unit itself. The others count towards its next class, which it reaches automatically; past the top class each
    /// becomes an item that helps other units of the same initial class.
    /// </summary>
    public static M_REWARD_APPLY GrantUnit(Player player, int unitID, int copies)
    {
        var row = M_UNIT_PARAM_DICT.Instance.Find(unitID) ?? throw new InvalidDataException($"There is no unit {unitID} to give.");
        var unit = player.Data.FindHaveUnitID(unitID);
        var clone = new M_REWARD_CLONE { m_ApplyType = eApplyType.UNIT, m_ApplyID = unitID, m_ApplyNum = copies, m_New = unit is null };
        if (unit is null)
        {
            unit = new T_UNIT_DATA { m_UnitID = unitID, m_ClassID = row.m_ClassID, m_Flag = 1 };
            player.Data.m_T_UNIT = [.. player.Data.m_T_UNIT, unit];
        }

        var surplusItem = ITEM_ID.CLASS_UP + row.m_ClassID;
        for (var copy = clone.m_New ? 1 : 0; copy < copies; copy++)
        {
            if (Growth.AddCopy(player, unit))
            {
                clone.m_PlusOverlap++;
            }
            else
            {
                clone.m_PlusItem++;
            }
        }

        if (clone.m_PlusItem > 0)
        {
            Holdings.Add(player, surplusItem, clone.m_PlusItem);
        }

        var bind = new M_BIND_DATA { m_T_UNIT = unit.Clone(), m_M_UNIT_PARAM = row };
        clone.m_BindData = bind;
        if (clone.m_New && clone.m_PlusItem == 0)
        {
            return new M_REWARD_APPLY
            {
                m_ApplyType = eApplyType.UNIT,
                m_ApplyID = unitID,
                m_ApplyNum = copies,
                m_BindData = bind,
                m_Clone = copies > 1 ? clone : null
            };
        }

        var itemID = clone.m_PlusItem > 0 ? surplusItem : ITEM_ID.UNIT_DNA;
        return new M_REWARD_APPLY
        {
            m_ApplyType = eApplyType.ITEM,
            m_ApplyID = itemID,
            m_ApplyNum = clone.m_PlusItem > 0 ? clone.m_PlusItem : clone.m_PlusOverlap,
            m_BindData = new M_BIND_DATA { m_M_ITEM = M_ITEM_DICT.Instance.Find(itemID) },
            m_Clone = clone
        };
    }

    private static M_UNIT_PARAM[] UnitsOfClass(int classID) =>
    [
        .. M_UNIT_PARAM_DICT.Instance.GetDictionary().Values
            .Where(unit => unit.m_DisposeType == DisposeType.DECK && unit.m_ClassID == classID && unit.IsOpenDatetime)
    ];
}
