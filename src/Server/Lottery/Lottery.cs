using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>The capsule machines: their contents and their draws.</summary>
public sealed class Lottery
{
    private readonly List<M_GACHA> _machines;
    private readonly ILookup<int, M_GACHA_STAMP> _cards;
    private readonly Rewards _rewards;

    public Lottery(GameTables tables, Rewards rewards)
    {
        _machines = [.. tables.Rows<M_GACHA>().OrderBy(machine => machine.m_Sort)];
        _machines.ForEach(machine => machine.JsonToArray());
        _cards = tables.Rows<M_GACHA_STAMP>().OrderBy(card => card.m_No).ToLookup(card => card.m_GachaID);
        _rewards = rewards;
    }

    /// <summary>All machines that are open or will open soon; clients open the latter on time.</summary>
    public List<GACHA_DETAIL> ListFor(Player player) =>
    [
        .. _machines.Where(machine => YearlyRows.IsAtHand(machine.m_StartDatetime, machine.m_EndDatetime))
            .Select(machine => DetailFor(player, machine, DataFor(player, machine)))
    ];

    /// <summary>Removes the "new" mark.</summary>
    public void MarkSeen(Player player, int machineID) => player.Counter(eCounter.LOTTERY, Find(machineID).m_GachaID);

    /// <summary>Presses a button of a machine.</summary>
    public Draw Press(Player player, int machineID, int button)
    {
        var machine = Find(machineID);
        player.Counter(eCounter.LOTTERY, machineID);
        var data = DataFor(player, machine);
        if (button < 0 || button >= machine.m_ConsumeNumArray.Length
            || !DetailFor(player, machine, data).CanDraw(button, player.Data))
        {
            throw new Refusal(eRefusal.NOT_NOW, $"button {button} of machine {machineID} can't be pressed");
        }

        Holdings.Pay(player, machine.m_ConsumeItem, machine.m_ConsumeNumArray[button]);
        var capsules = machine.GetGachaNum(button);
        data.m_T_BLOCK!.Count(capsules);
        return new Draw(
            data,
            [.. Enumerable.Range(1, capsules)
                .Select(number => Open(player, machine, GroupOf(machine, button, isLast: number == capsules)))],
            _rewards.Grant(player, (eApplyType)machine.m_BonusType, machine.m_BonusID, machine.m_BonusNum),
            Stamp(player, machine, data.m_T_BLOCK));
    }

    /// <summary>In a set of ten, only the last capsule comes from a better group.</summary>
    private static int GroupOf(M_GACHA machine, int button, bool isLast) =>
        machine.m_ApplyTypeArray[button] == eApplyType.GROUP_SET && !isLast ? machine.m_ApplyIDArray[0] : machine.m_ApplyIDArray[button];

    private M_REWARD_APPLY Open(Player player, M_GACHA machine, int group)
    {
        // The first capsules of a set may already contain all copies that the player could still use.
        var prizes = Prizes(player, machine, group);
        var prize = _rewards.Pick(prizes.Count > 0 ? prizes : [.. _rewards.Group(group)], reward => reward.m_Weight);
        return _rewards.Grant(player, prize.m_ApplyType, prize.m_ApplyID, prize.m_ApplyNum).Single();
    }

    /// <summary>A machine that can be emptied contains no units that the player can't use any more.</summary>
    private List<M_GIFT_REWARD> Prizes(Player player, M_GACHA machine, int group) =>
    [
        .. _rewards.Group(group).Where(prize =>
            machine.m_GachaType != M_GACHA.eType.PLAYOUT
            || prize.m_ApplyType != eApplyType.UNIT
            || player.Data.GetUnitRemain(prize.m_ApplyID) > 0)
    ];

    private static M_REWARD_APPLY Show(M_GIFT_REWARD prize) =>
        new() { m_ApplyType = prize.m_ApplyType, m_ApplyID = prize.m_ApplyID, m_ApplyNum = prize.m_ApplyNum, apply_rate = prize.m_Weight };

    /// <summary>Adds a stamp to the player's card; a full card is replaced by the next.</summary>
    private List<M_REWARD_APPLY> Stamp(Player player, M_GACHA machine, T_BLOCK counter)
    {
        var cards = _cards[machine.m_GachaID].ToList();
        if (cards.Count == 0)
        {
            return [];
        }

        var card = cards[counter.m_Step % cards.Count];
        card.JsonToArray();
        var place = counter.m_Reference++;
        if (counter.m_Reference >= card.m_ApplyIDArray.Length)
        {
            counter.m_Reference = 0;
            counter.m_Step++;
        }

        return _rewards.Grant(player, card.m_ApplyTypeArray[place], card.m_ApplyIDArray[place], card.m_ApplyNumArray[place]);
    }

    private GACHA_DETAIL DetailFor(Player player, M_GACHA machine, GACHA_DATA data) => new()
    {
        m_GachaData = data,
        m_RewardList = [.. Prizes(player, machine, machine.m_ApplyIDArray[0]).Select(Show)],
        m_LastOfSetList = Array.IndexOf(machine.m_ApplyTypeArray, eApplyType.GROUP_SET) is var set and > 0
            ? [.. Prizes(player, machine, machine.m_ApplyIDArray[set]).Select(Show)]
            : [],
        m_GachaStamp = [.. _cards[machine.m_GachaID]]
    };

    private static GACHA_DATA DataFor(Player player, M_GACHA machine) =>
        new() { m_M_GACHA = machine, m_T_BLOCK = player.FindCounter(eCounter.LOTTERY, machine.m_GachaID) };

    private M_GACHA Find(int machineID) =>
        _machines.Find(machine => machine.m_GachaID == machineID)
        ?? throw new Refusal(eRefusal.NOT_NOW, $"there is no machine {machineID}");

    /// <summary>The result of pressing a button.</summary>
    public sealed record Draw(GACHA_DATA Machine, List<M_REWARD_APPLY> Capsules, List<M_REWARD_APPLY> Bonus, List<M_REWARD_APPLY> Stamp);
}
